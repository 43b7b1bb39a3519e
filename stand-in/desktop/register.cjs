// Makes every `require("electron")` load the stand-in next to this file. Used as:
// node --require register.cjs application/main.cjs
const Module = require("node:module")
const { join } = require("node:path")

const standIn = join(__dirname, "electron.cjs")
const resolveFilename = Module._resolveFilename
Module._resolveFilename = function (name, ...rest) {
    return name === "electron" ? standIn : resolveFilename.call(this, name, ...rest)
}
