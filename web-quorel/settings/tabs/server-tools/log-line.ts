const LEVEL_LOOKS = [
    ["|ERR|", "bg-red-700 text-white"],
    ["|WRN|", "text-orange-300"],
    ["|INF|", "text-blue-200"],
    ["|TRC|", "text-muted"],
] as const

/** Returns the classes for a log line. Merge them with `cn`, because they can conflict. */
export function getLogLineLook(line: string, index: number): string[] {
    return [
        index % 2 ? "bg-gray-900" : "bg-gray-800",
        ...LEVEL_LOOKS.filter(([level]) => line.includes(level)).map(([, look]) => look),
    ]
}
