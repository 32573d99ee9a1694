"""Writes tables as module text, the form of the operator's data files, and files whole or not at all."""
import os
import pathlib
import sys

EXTENSION = ".module"
RESOURCES = pathlib.Path(__file__).resolve().parents[2] / "resources"


def pairsByKeys(table):
    """The key 0, then 1 to n as far as they go without a gap, then the others."""
    if isinstance(table, list):
        table = {position: value for position, value in enumerate(table, 1) if value is not None}
    first = [0] if 0 in table else []
    position = 1
    while position in table:
        first.append(position)
        position += 1
    return [(key, table[key]) for key in first + [key for key in table if key not in first]]


def is_number(value):
    return isinstance(value, (int, float)) and not isinstance(value, bool)


def reads_as_number(text):
    try:
        float(text)
    except ValueError:
        return False
    return any(sign.isdigit() for sign in text) and "_" not in text


def key_text(key):
    if is_number(key):
        return f"[{key:.14g}] = "
    if isinstance(key, str):
        return f'["{key}"] = ' if reads_as_number(key) else f"{key} = "
    return None


def quoted(text):
    if os.environ.get("isChangeLanguage"):
        return f"[===[{text}]===]"
    text = text.replace("\\", "\\\\").replace("\n", "\\n")
    return '"' + text.replace('"', '\\"') + '"' if "'" in text else f"'{text}'"


def entries(table, depth=1, with_truths=True):
    text = ""
    for key, value in pairsByKeys(table):
        if isinstance(value, bool):
            written = str(value).lower() if with_truths else None
        elif is_number(value):
            written = f"{value:.14g}"
        elif isinstance(value, str):
            written = quoted(value)
        else:
            written = "{" + entries(value, depth + 1, with_truths) + "}" if isinstance(value, (dict, list)) else None
        if key_text(key) and written:
            text += key_text(key) + written + (",\n" if depth == 1 else ",")
    return text


def write(path, text):
    with open(f"{path}.new", "w", encoding="utf-8", newline="") as file:
        file.write(text)
    os.replace(f"{path}.new", path)


def run(script):
    if pathlib.Path.cwd().is_relative_to(RESOURCES):
        sys.exit("The client reads other files here, which these would replace. Run it in a copy of the operator's.")
    try:
        script()
    except (OSError, ValueError) as error:
        sys.exit(f"{os.path.basename(sys.argv[0])}: {error}")
