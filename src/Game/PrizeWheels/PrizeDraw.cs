namespace Studio.Game;

/// <summary>Draws one of several prizes by their chances, from the player's own stream: a reload changes nothing.</summary>
internal static class PrizeDraw
{
    /// <summary>
    /// The place of the prize that wins. Chances of 1 or more together are shares of their sum; what is missing to 1 goes in equal parts to
    /// those that have none, or to the first.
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
