// The commands that the console offers, by feature: each with its name, and with the command and its arguments. They are
// part of the program, as no release build may ship them.
#pragma once

namespace console {
// Lists the commands as JSON, which the third tab parses into the titles of its strip and the rows
// below. A row holds its label and then the command's word, followed by a hint if it takes
// arguments, such as "cross_patrol_set_vit" with "体力值". With a hint the row gets a button that
// fills the input field; without one, a button that sends the word as it is. A third element in a
// row would be preset arguments, sent straight behind the word. The text must stay valid JSON,
// without a comma after a last entry.
inline constexpr const char* serverCommands = R"json([
  {"title": "通用", "content": [
    ["1.设置通行证解锁", ["set_unlock_recharge", "activity_id unlock_id"]]
  ]},
  {"title": "樱花小园", "content": [
    ["1.生成buff", ["garden_add_buff", "buff类型 buff数量"]]
  ]},
  {"title": "玉鳞献臻", "content": [
    ["1.下一个抽中珍稀道具", ["promotion_next_get_core_award"]],
    ["2.设置累计抽奖次数", ["promotion_set_lottery_times", "lottery_times"]],
    ["3.设置日常任务数值", ["promotion_set_daily_task_progress", "task_type progress_value"]]
  ]},
  {"title": "威巡四海", "content": [
    ["1.设置主线任务进度值", ["cross_patrol_set_quest_task_progress", "任务类型 任务进度"]],
    ["2.设定当前体力值", ["cross_patrol_set_vit", "体力值"]],
    ["3.增加n个兑换币", ["cross_patrol_add_coin", "数量"]],
    ["4.立即完成当前事务", ["cross_patrol_finish_quest"]],
    ["5.设定游历等级", ["cross_patrol_set_quest_lv", "游历等级"]],
    ["6.重置兑换商铺刷新次数", ["cross_patrol_reset_shop"]],
    ["7.一键结束守护之灵保护期", ["cross_patrol_reset_protect_time"]],
    ["8.重置清除战斗冷却次数", ["cross_patrol_reset_pvp_refresh_times"]]
  ]},
  {"title": "出海贸易", "content": [
    ["1.重置贸易次数", ["trade_sea_admin_reset_hand"]],
    ["2.设置当前士气值", ["trade_sea_admin_set_morale", "士气值"]],
    ["3.设置贸易资金", ["trade_sea_admin_set_money", "资金"]],
    ["4.设置下一回合回合id", ["trade_sea_admin_set_next_round_id", "回合id"]],
    ["5.设置下一回合事件触发", ["trade_sea_admin_set_next_round_event", "事件类型 事件id"]],
    ["6.设置下一回合士气情报", ["trade_sea_admin_set_next_round_morale_info"]],
    ["7.设置下一回合货物情报", ["trade_sea_admin_set_next_round_item_info"]],
    ["8.设置据点星级", ["trade_city_fight_stronghold", "城市id 据点id 星级"]],
    ["9.重置升价竞拍限拍次数", ["trade_auction_reset_increase_time"]],
    ["10.重置密封竞拍限拍次数", ["trade_auction_reset_seal_time"]],
    ["11.设置竞拍特权经验", ["trade_auction_set_privilege_exp", "特权经验值"]]
  ]}
])json";
}
