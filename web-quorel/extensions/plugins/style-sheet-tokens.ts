/**
 * Matches the tokens of a style sheet. Comments, strings, unquoted URLs and escaped characters are one token each,
 * because braces and semicolons in them have no meaning.
 */
export const STYLE_SHEET_TOKENS = /\/\*.*?\*\/|"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'|url\([^"')]*\)|\\.|./gs
