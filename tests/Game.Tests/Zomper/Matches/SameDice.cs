namespace Studio.Game.Tests;

/// <summary>Throws the same dice again and again.</summary>
internal sealed class SameDice(params int[] dice) : Random
{
    private int _next;

    public override int Next(int minValue, int maxValue) => Math.Clamp(dice[_next++ % dice.Length], minValue, maxValue - 1);
}
