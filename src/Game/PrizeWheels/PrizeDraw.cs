namespace Studio.Game;

/// <summary>Draws one of several prizes by their chances, from the player's own random stream, so that a restart doesn't change the result.</summary>
internal static class PrizeDraw
{
    /// <summary>
    /// Returns the index of the winning prize. If the chances add up to 1 or more, they are weights. Otherwise the rest is distributed evenly among
    /// the prizes without a chance, or goes to the first one.
    /// </summary>
    public static int Choose(Player player, IEnumerable<float> chances)
    {
        float[] all = [.. chances];
        float sum = all.Sum();
        float rest = sum < 1 ? (1 - sum) / all.Count(chance => chance == 0) : 0;
        float whole = MathF.Max(sum, 1);
        double roll = player.Random.RollExclusive(RandomManager.DefaultRandomNameState, 1, int.MaxValue) / 2147483648.0;
        float reached = 0;
        for (int i = 0; i < all.Length; i++)
        {
            reached += (all[i] == 0 ? rest : all[i]) / whole;
            if (roll < reached)
            {
                return i;
            }
        }

        return 0;
    }
}
