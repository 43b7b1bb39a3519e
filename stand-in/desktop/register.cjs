// node --require register.cjs application/main.cjs: everything that asks for "electron" gets the stand-in beside this file.
const Module = require("node:module")
const { join } = require("node:path")

const standIn = join(__dirname, "electron.cjs")
const resolveFilename = Module._resolveFilename
Module._resolveFilename = function (name, ...rest) {
    return name === "electron" ? standIn : resolveFilename.call(this, name, ...rest)
}
