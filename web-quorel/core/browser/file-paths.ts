/** Endings that don't count as file extensions, such as ".v2" or "v2". */
type IgnoredExtensions = (string | null | undefined)[]

/**
 * The parts of "/home/u/file.txt" are "/", "/home/u", "file.txt", ".txt" and "file". So `dir`
 * includes `root`, and `base` is `name` followed by `ext`.
 */
interface PathParts {
    /**
     * Holds only slashes. A drive belongs to `dir`: "C:/x/y." has an empty root and the folder
     * "C:/x".
     */
    root: string
    dir: string
    base: string
    ext: string
    name: string
}

/**
 * Functions for Windows and Unix paths. They return paths with forward slashes, except for the functions that add,
 * change or remove an extension. `resolve` and `relative` treat "/" as the current folder.
 */
export const pathUtils = {
    VERSION: (globalThis as { VERSION?: string }).VERSION ?? "NO-VERSION",
    sep: "/",
    delimiter: ":",
    toUnix,
    isAbsolute,
    normalize,
    normalizeSafe,
    normalizeTrim,
    join,
    joinSafe,
    resolve,
    relative,
    dirname,
    basename,
    extname,
    parse,
    format,
    addExt,
    trimExt,
    removeExt,
    changeExt,
    defaultExt,
}

function isText(value: unknown): value is string {
    return typeof value === "string" || value instanceof String
}

/**
 * Converts backslashes to slashes and merges repeated slashes. Keeps repeated slashes at the start, because "//" begins
 * a network path.
 */
function toUnix<Path>(path: Path): Path | string {
    return isText(path) ? path.replaceAll("\\", "/").replace(/(?<=[^/])\/{2,}/g, "/") : path
}

function isAbsolute(path: unknown): boolean {
    // A drive needs a slash after it, because Windows interprets "C:x" relative to the current
    // folder of that drive.
    return isText(path) && /^(\/|[a-z]:\/)/i.test(toUnix(path))
}

function normalize<Path>(path: Path): Path | string {
    if (!isText(path)) return path
    const unixPath = toUnix(path)
    // "C:" isn't a root here but an ordinary segment, so ".." can remove it: "C:/.." becomes ".".
    const root = getRoot(unixPath)
    const segments: string[] = []
    for (const segment of splitSegments(unixPath)) {
        if (segment === ".") continue
        // ".." removes the segment before it. With nothing to remove, a relative path keeps it and
        // a path with a root drops it: "a/../../b" becomes "../b", but "/.." becomes "/".
        if (segment !== "..") segments.push(segment)
        else if (segments.length > 0 && segments.at(-1) !== "..") segments.pop()
        else if (!root) segments.push(segment)
    }
    if (segments.length === 0) return root || "."
    return root + segments.join("/") + (unixPath.endsWith("/") ? "/" : "")
}

/** Like `normalize`, but keeps "./" or "//./" at the start of a path. */
function normalizeSafe<Path>(path: Path): Path | string {
    if (!isText(path)) return path
    const unixPath = toUnix(path)
    const normalized = normalize(unixPath)
    // `normalize` turns "//./pipe/x/../y" into "//pipe/y", so "//./" has to replace the two
    // slashes again.
    if (!unixPath.startsWith("//./")) return keepDot(unixPath, normalized)
    return normalized === "//" ? "//." : `//./${normalized.slice(2)}`
}

function normalizeTrim(path: string): string {
    return dropLastSlash(normalizeSafe(path))
}

function join(...parts: unknown[]): string {
    const paths = parts.filter(isText).map(toUnix).filter(Boolean)
    // `append` can leave a double slash, as in "/a//b" for "/a" and "/b", which `normalize`
    // merges. `reduce` has no initial value and would throw on an empty list.
    return paths.length > 0 ? normalize(paths.reduce(append)) : "."
}

function joinSafe(...parts: unknown[]): string {
    const [first] = parts
    const joined = join(...parts)
    return isText(first) ? keepDot(toUnix(first), joined) : joined
}

function resolve(...parts: string[]): string {
    let path = ""
    // Goes from the last part to the first and stops at an absolute one, which makes the parts
    // before it irrelevant: "/x", "y" and "/z" give "/z".
    for (const part of parts.map(toUnix).reverse()) {
        if (part) path = path ? append(part, path) : part
        if (isAbsolute(part)) break
    }
    const resolved = normalize(dropLastSlash(isAbsolute(path) ? path : `/${path}`))
    // Only a drive path can be reduced to ".", for example "C:/..".
    if (resolved === ".") return "/"
    return resolved.startsWith("/") ? resolved : `/${resolved}`
}

function relative(from: unknown, to: unknown): string {
    if (!isText(from) || !isText(to)) return ""
    const [start, target] = [resolve(from), resolve(to)]
    if (start === target) return ""
    const [startSegments, targetSegments] = [splitSegments(start), splitSegments(target)]
    // A target that ends early counts as different, because its segment is undefined. The index is
    // -1 if the target contains all of `start`, as from "/a" to "/a/b/c".
    const firstDifference = startSegments.findIndex((segment, index) => segment !== targetSegments[index])
    const shared = firstDifference === -1 ? startSegments.length : firstDifference
    // From "/a/b/c" to "/a/d", one segment is shared, so two ".." and "d" remain. Nothing remains
    // for "//a" and "/a", which differ only in their root.
    return [...startSegments.slice(shared).fill(".."), ...targetSegments.slice(shared)].join("/") || "."
}

/** The folder of "D:/film.mkv" is "D:/", not "D:", which Windows interprets as the last used folder of that drive. */
function dirname(path: unknown): string {
    if (!isText(path)) return "."
    // Keeps a lone "/". "C:/" becomes "C:", which has no slash left, so its folder is ".".
    const unixPath = toUnix(path).replace(/(?<=.)\/+$/, "")
    // Unlike in `getRoot`, a drive with its slash counts. The last slash of "C:/file" has index 2,
    // which is within this root of length 3, so the result is "C:/".
    const root = unixPath.match(/^(\/+|[a-z]:\/)/i)?.[0] ?? ""
    const lastSlash = unixPath.lastIndexOf("/")
    return lastSlash < root.length ? root || "." : unixPath.slice(0, lastSlash)
}

function basename(path: unknown, extension = ""): string {
    const base = getLastSegment(path)
    // Without the check for an empty extension, `slice(0, -0)` would return an empty name.
    return extension && base !== "." && base.endsWith(extension) ? base.slice(0, -extension.length) : base
}

function extname(path: unknown): string {
    const segment = getLastSegment(path)
    const dot = segment.lastIndexOf(".")
    // A dot at the start doesn't begin an extension, so ".bashrc" has none. A dot at the end does:
    // "a." has the extension ".".
    return dot > 0 || segment === "." ? segment.slice(dot) : ""
}

function parse(path: unknown): PathParts {
    const unixPath = isText(path) ? toUnix(path) : ""
    const root = getRoot(unixPath)
    const rest = unixPath.slice(root.length).replace(/\/+$/, "")
    const base = rest.slice(rest.lastIndexOf("/") + 1)
    const dot = base.lastIndexOf(".")
    // Stricter than `extname`: a dot at the end stays in the name, so "y." has no extension.
    const hasExtension = dot > 0 && dot < base.length - 1
    return {
        root,
        dir: root + rest.slice(0, Math.max(rest.lastIndexOf("/"), 0)),
        base,
        ext: hasExtension ? base.slice(dot) : "",
        name: hasExtension ? base.slice(0, dot) : base,
    }
}

function format({ root, dir, base, name = "", ext = "" }: Partial<PathParts>): string {
    const fileName = base ?? name + ext
    if (dir) {
        const folder = toUnix(dir)
        return !fileName || folder.endsWith("/") ? folder + fileName : `${folder}/${fileName}`
    }
    // "/" and "//b" must give "/b", not a path with three slashes.
    return root ? root + fileName.replace(/^\/+/, "") : fileName || "."
}

function addExt(path: string, extension?: string | null): string {
    return !extension || path.endsWith(withDot(extension)) ? path : path + withDot(extension)
}

/**
 * ".longext" has 8 characters, so "archive.longext" stays whole unless `maxSize` is at least 8.
 */
function trimExt(path: string, ignored?: IgnoredExtensions, maxSize?: number): string {
    const extension = extname(path)
    return isExtension(extension, ignored, maxSize) ? withoutExtension(path, extension) : path
}

function removeExt(path: string, extension?: string | null): string {
    return extension && extname(path) === withDot(extension) ? withoutExtension(path, withDot(extension)) : path
}

function changeExt(path: string, extension?: string | null, ignored?: IgnoredExtensions, maxSize?: number): string {
    // An ending that doesn't count as an extension stays: with "v2" ignored, changing "film.v2" to
    // "srt" gives "film.v2.srt".
    return trimExt(path, ignored, maxSize) + (extension ? withDot(extension) : "")
}

function defaultExt(path: string, extension?: string | null, ignored?: IgnoredExtensions, maxSize?: number): string {
    return isExtension(extname(path), ignored, maxSize) ? path : addExt(path, extension)
}

function getRoot(unixPath: string): string {
    return unixPath.match(/^\/{1,2}/)?.[0] ?? ""
}

function splitSegments(unixPath: string): string[] {
    return unixPath.split("/").filter(Boolean)
}

function getLastSegment(path: unknown): string {
    return isText(path) ? (splitSegments(toUnix(path)).at(-1) ?? "") : ""
}

/** Joins two paths. Adds no slash after "/", because "//a" would be a network path. */
function append(path: string, next: string): string {
    return path.endsWith("/") ? path + next.replace(/^\/+/, "") : `${path}/${next}`
}

function dropLastSlash(path: string): string {
    return path.length > 1 && path.endsWith("/") ? path.slice(0, -1) : path
}

function keepDot(unixPath: string, normalized: string): string {
    const takesDot = normalized !== ".." && !isAbsolute(normalized)
    return unixPath.startsWith("./") && takesDot ? `./${normalized}` : normalized
}

function withDot(extension: string): string {
    return extension.startsWith(".") ? extension : `.${extension}`
}

/**
 * Whether an ending such as ".mkv" counts as a file extension. If it's longer than `maxSize`, including the dot, it's
 * more likely part of the name.
 */
function isExtension(extension: string, ignored: IgnoredExtensions = [], maxSize = 7): boolean {
    const isIgnored = ignored.some((entry) => entry && withDot(entry) === extension)
    return extension !== "" && extension.length <= maxSize && !isIgnored
}

function withoutExtension(path: string, extension: string): string {
    // The extension comes from the last segment, so its last occurrence is the right one. Text
    // after it is kept, such as the slash of "dir.d/", which becomes "dir/".
    const start = path.lastIndexOf(extension)
    return path.slice(0, start) + path.slice(start + extension.length)
}
