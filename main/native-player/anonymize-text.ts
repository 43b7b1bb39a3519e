import { isIPv4, isIPv6 } from "node:net"
import { ADDRESS_LOGIN, SECRET_NAME, SECRET_PARAMETER, TRACKER_KEY } from "../../src/secret-names"
import { type LiteralLogRedaction, replaceLiteralLogValue } from "./literal-redactions"

/** White space within a line: how a log is cut into chunks of lines must not matter. */
const GAP = String.raw`[^\S\n]*`
/** In JSON text that stands in JSON text, quotes are escaped. */
const SEPARATOR = String.raw`\\*["']?${GAP}[:=]${GAP}`
const WORD = String.raw`[^"'\s,;]+`
/** As headers are written that may come more than once. */
const LIST = String.raw`\[[^\]\n]*\]`
const REST_OF_LINE = String.raw`\S.*`

/** A quoted value goes up to its closing quote, or to the end of a line that was cut. */
const secretField = (names: string, unquotedValue: string) =>
    new RegExp(String.raw`((?:${names})${SEPARATOR})(?:(\\*["'])(?:(?!\2)(?:\\.|.))+|${unquotedValue})`, "gi")

const namedField = (names: string) => new RegExp(String.raw`(\b(?:${names})\b${SEPARATOR}\\*["']?)${WORD}`, "gi")

/** Also as it stands in an address. */
const SLASH = String.raw`(?:[\\/]{1,2}|%5C|%2F)`
const PATH_PART = String.raw`(?:(?!%5C|%2F)[^\\/\s"'<>])+`

// Each begins to match only where a value can begin: a log may have lines of many thousand characters.
const SECRETS: [RegExp, string][] = [
    [ADDRESS_LOGIN, "<USER>:<REDACTED>@"],
    [TRACKER_KEY, "<REDACTED>"],
    // Also in an address within another one.
    [new RegExp(String.raw`((?:[?&]|%3F|%26)${SECRET_PARAMETER}(?:=|%3D))[^&#\s"]+`, "gi"), "$1<REDACTED>"],
    // Some schemes and most cookies consist of several parts.
    [secretField("cookie|authorization", REST_OF_LINE), "$1$2<REDACTED>"],
    // What follows a parameter in an address stays.
    [secretField(SECRET_NAME, `${LIST}|(?!<REDACTED>)${WORD}`), "$1$2<REDACTED>"],
    [/\beyJ[\w-]{10,}\.[\w-]{10,}\.[\w-]{5,}\b/g, "<JWT>"],
    [/(?<![\w.%+-])([.%+-]*)\w[\w.%+-]*@[a-z\d.-]+\.[a-z]{2,}\b/gi, "$1<EMAIL>"],
]

const NAMES: [RegExp, string][] = [
    [new RegExp(`([a-z](?::|%3A)${SLASH}(?:Users|Documents and Settings)${SLASH})${PATH_PART}`, "gi"), "$1<USER>"],
    [new RegExp(`((?:/|%2F)(?:home|Users)(?:/|%2F))${PATH_PART}`, "g"), "$1<USER>"],
    [namedField("username|user|login|account"), "$1<USER>"],
    [namedField("hostname|computer|computername|machine|machinename|device|devicename"), "$1<HOST>"],
    [/\b(?:[\da-f]{2}[:-]){5}[\da-f]{2}\b/gi, "<MAC>"],
]

const IPV4 = /\b(?:\d{1,3}\.){3}\d{1,3}\b/g
/** Not a part of "std::map". */
const IPV6 = /(?<![\w:])(?:[\da-f]{0,4}:){2,7}[\da-f]{0,4}(?![\w:])/gi

const isForeignIpv4 = (address: string) => isIPv4(address) && address !== "0.0.0.0" && !address.startsWith("127.")
const isForeignIpv6 = (address: string) => isIPv6(address) && address !== "::" && address !== "::1"

const replaceAll = (text: string, replacements: [RegExp, string][]) =>
    replacements.reduce((replaced, [pattern, replacement]) => replaced.replace(pattern, replacement), text)

/** Takes out of lines of a log what tells of the user, the machine or a secret. */
export function toAnonymizedText(text: string, literalRules: LiteralLogRedaction[]): string {
    const withoutKnownValues = literalRules.reduce(replaceLiteralLogValue, replaceAll(text, SECRETS))
    return replaceAll(withoutKnownValues, NAMES)
        .replace(IPV4, (address) => (isForeignIpv4(address) ? "<IPV4>" : address))
        .replace(IPV6, (address) => (isForeignIpv6(address) ? "<IPV6>" : address))
}
