/**
 * Simulates a spring that pulls a mass of 1 from position 0 to 1, and samples the movement as a
 * CSS `linear()` easing. The simulation ends when the spring has almost settled or the sample
 * limit is reached.
 */
export interface Spring {
    stiffness: number
    damping: number
}

const STEPS_PER_SECOND = 960
/**
 * 16 of 960 steps make one sample per 1/60 s.
 */
const STEPS_PER_SAMPLE = 16
/**
 * Limits the animation to 180 / 60 = 3 s, so a spring with little or no damping also ends.
 */
const MOST_SAMPLES = 180
const AT_REST = 0.002

/** Returns the duration (in ms) and easing that make a browser animation move like a spring. */
export function springTiming({ stiffness, damping }: Spring): { duration: number; easing: string } {
    const positions = [0]
    let position = 0
    let speed = 0
    // Position alone isn't enough, because a bouncing spring passes through 1 at high speed.
    const isMoving = () => Math.abs(1 - position) > AT_REST || Math.abs(speed) > AT_REST * 10
    while (isMoving() && positions.length < MOST_SAMPLES) {
        for (let step = 0; step < STEPS_PER_SAMPLE; step++) {
            speed += (stiffness * (1 - position) - damping * speed) / STEPS_PER_SECOND
            position += speed / STEPS_PER_SECOND
        }
        positions.push(position)
    }
    // The final 1 makes the animation end exactly at its target. It also adds an interval, so 30
    // positions span 30 intervals, or 500 ms.
    return {
        duration: (positions.length * 1000 * STEPS_PER_SAMPLE) / STEPS_PER_SECOND,
        easing: `linear(${positions.map((sample) => sample.toFixed(3)).join(", ")}, 1)`,
    }
}
