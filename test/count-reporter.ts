import type { Reporter, TestModule } from "vitest/node"

/** Ends a test run's output with one line that a build server can parse. */
export default class CountReporter implements Reporter {
    onTestRunEnd(modules: readonly TestModule[], errors: readonly unknown[]) {
        const tests = modules.flatMap((module) => [...module.children.allTests()])
        const count = (state: string) => tests.filter((test) => test.result().state === state).length
        const broken = modules.filter((module) => module.errors().length > 0).length + errors.length
        const skipped = count("skipped")
        const line = `${count("passed")} passed, ${count("failed") + broken} failed${skipped ? `, ${skipped} skipped` : ""}`
        // Print the line after the default reporter's summary.
        process.on("exit", () => console.log(line))
    }
}
