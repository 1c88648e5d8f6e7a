/*
 * Goes through the given dice in a circle and clamps each into the requested range, whose upper
 * end is exclusive.
 */
namespace Studio.Game.Tests;

/// <summary>Always rolls the same dice.</summary>
internal sealed class SameDice(params int[] dice) : Random
{
    private int _next;

    public override int Next(int minValue, int maxValue) => Math.Clamp(dice[_next++ % dice.Length], minValue, maxValue - 1);
}
