export function print(name: string, value: number, unit: string) {
    console.log(`${name} ${value.toFixed(1)} ${unit}`)
}

export function median(values: number[]) {
    return values.toSorted((a, b) => a - b)[values.length >> 1] as number
}
