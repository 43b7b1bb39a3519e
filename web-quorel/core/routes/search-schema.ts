// All pages load the routes, so don't use the schema library here. It would slow down the first page.

type Parameter = (value: unknown) => unknown

/** Accepts numbers and numeric strings. */
export const numberParameter: Parameter = (value) => {
    const number = typeof value === "string" && value.trim() ? Number(value) : value
    if (typeof number !== "number" || Number.isNaN(number)) throw new Error(`"${value}" is not a number`)
    return number
}

export const textParameter: Parameter = (value) => {
    if (typeof value !== "string") throw new Error(`"${value}" is not a string`)
    return value
}

/** Accepts one of the choices or an empty string. */
export function choiceParameter(...choices: string[]): Parameter {
    return (value) => {
        if (value !== "" && !choices.includes(String(value)))
            throw new Error(`"${value}" is not one of ${choices.join(", ")}`)
        return value
    }
}

/**
 * Returns a function that validates a route's search parameters. Parameters that aren't listed pass unchanged, because
 * the page reads them itself.
 */
export function searchSchema(parameters: { [name: string]: Parameter }) {
    return (search: { [name: string]: unknown }) => {
        const present = Object.entries(parameters).filter(([name]) => search[name] !== undefined)
        return { ...search, ...Object.fromEntries(present.map(([name, read]) => [name, read(search[name])])) }
    }
}
