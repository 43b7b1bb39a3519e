/** Comments, strings, addresses and escaped characters are one token each: what they hold has no meaning in CSS. */
export const STYLE_SHEET_TOKENS = /\/\*.*?\*\/|"(?:\\.|[^"\\])*"|'(?:\\.|[^'\\])*'|url\([^"')]*\)|\\.|./gs
