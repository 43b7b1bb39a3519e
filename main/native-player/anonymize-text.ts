import { isIPv4, isIPv6 } from "node:net"
import { ADDRESS_LOGIN, SECRET_NAME, SECRET_PARAMETER, TRACKER_KEY } from "../../src/secret-names"
import { type LiteralLogRedaction, replaceLiteralLogValue } from "./literal-redactions"

/**
 * Matches white space, but no line breaks. If a pattern matched across lines, the result would depend on how a log is
 * split into chunks.
 */
const GAP = String.raw`[^\S\n]*`
/** Matches the characters between a name and its value. In JSON that is nested in JSON, quotes are escaped. */
const SEPARATOR = String.raw`\\*["']?${GAP}[:=]${GAP}`
const WORD = String.raw`[^"'\s,;]+`
/** Matches a list in brackets. Headers that can occur several times are logged as lists. */
const LIST = String.raw`\[[^\]\n]*\]`
const REST_OF_LINE = String.raw`\S.*`

/**
 * Matches a field with a secret. A quoted value ends at its closing quote, or at the end of the line if the line was
 * truncated.
 */
const secretField = (names: string, unquotedValue: string) =>
    new RegExp(String.raw`((?:${names})${SEPARATOR})(?:(\\*["'])(?:(?!\2)(?:\\.|.))+|${unquotedValue})`, "gi")

const namedField = (names: string) => new RegExp(String.raw`(\b(?:${names})\b${SEPARATOR}\\*["']?)${WORD}`, "gi")

/** Matches a path separator, including its URL-encoded forms. */
const SLASH = String.raw`(?:[\\/]{1,2}|%5C|%2F)`
const PATH_PART = String.raw`(?:(?!%5C|%2F)[^\\/\s"'<>])+`

// Avoid patterns that can start to match at every character, because they take quadratic time on long lines.
const SECRETS: [RegExp, string][] = [
    [ADDRESS_LOGIN, "<USER>:<REDACTED>@"],
    [TRACKER_KEY, "<REDACTED>"],
    // Also matches parameters of a URL that is encoded in another URL.
    [new RegExp(String.raw`((?:[?&]|%3F|%26)${SECRET_PARAMETER}(?:=|%3D))[^&#\s"]+`, "gi"), "$1<REDACTED>"],
    // Match the rest of the line, because some authorization schemes and most cookies have several parts.
    [secretField("cookie|authorization", REST_OF_LINE), "$1$2<REDACTED>"],
    // Skip values that are already redacted; otherwise the rest of a URL after a secret parameter would be removed.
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
/** Doesn't match parts of names such as "std::map". */
const IPV6 = /(?<![\w:])(?:[\da-f]{0,4}:){2,7}[\da-f]{0,4}(?![\w:])/gi

const isForeignIpv4 = (address: string) => isIPv4(address) && address !== "0.0.0.0" && !address.startsWith("127.")
const isForeignIpv6 = (address: string) => isIPv6(address) && address !== "::" && address !== "::1"

const replaceAll = (text: string, replacements: [RegExp, string][]) =>
    replacements.reduce((replaced, [pattern, replacement]) => replaced.replace(pattern, replacement), text)

/** Replaces secrets in log lines, and values that can identify the user or the machine. */
export function toAnonymizedText(text: string, literalRules: LiteralLogRedaction[]): string {
    const withoutKnownValues = literalRules.reduce(replaceLiteralLogValue, replaceAll(text, SECRETS))
    return replaceAll(withoutKnownValues, NAMES)
        .replace(IPV4, (address) => (isForeignIpv4(address) ? "<IPV4>" : address))
        .replace(IPV6, (address) => (isForeignIpv6(address) ? "<IPV6>" : address))
}
