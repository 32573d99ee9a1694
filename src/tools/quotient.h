#pragma once

// 0 for a divisor of 0.
inline double quotient(double dividend, double divisor) { return divisor == 0 ? 0 : dividend / divisor; }
