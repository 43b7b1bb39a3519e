const STYLE = `
:root { color-scheme: dark; --muted: #a2a2a6; --line: rgb(255 255 255 / 0.1); --brand: #a08cec }
* { box-sizing: border-box; margin: 0 }
body { font: 14px/1.5 "Hanken Grotesk Variable", "Hanken Grotesk", "Noto Sans JP", "Helvetica Neue", Arial, sans-serif; color: #ebebee }
h1 { font-size: 24px; line-height: 1.25; font-weight: 650; letter-spacing: -0.01em }
h2 { font-size: 15px; font-weight: 600 }
p, small { color: var(--muted) }
small { font-size: 12px }
button {
    font: 600 13px/1 inherit; font-family: inherit; color: inherit; cursor: pointer;
    padding: 9px 14px; border: 0; border-radius: 10px; background: rgb(255 255 255 / 0.08);
}
button:hover { background: rgb(255 255 255 / 0.14) }
button:focus-visible { outline: 2px solid var(--brand); outline-offset: 2px }
img { display: block; object-fit: cover }
`

interface WebPage {
    style: string
    body: string
    /** The script can communicate with the plugin through the global `webview`, which the client adds. */
    script?: string
}

/** Returns a document for a webview, in the client's style. */
export const writePage = ({ style, body, script = "" }: WebPage) =>
    `<!doctype html><html lang="en"><head><meta charset="utf-8"><style>${STYLE}${style}</style></head>
<body>${body}<script>${script}</script></body></html>`

/** Escapes text for use in HTML. */
export const asMarkup = (text: string) => text.replace(/[&<>"]/g, (character) => `&#${character.charCodeAt(0)};`)
