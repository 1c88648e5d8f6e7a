namespace Studio.Backend;

/// <summary>One step of the ladder.</summary>
/// <param name="Id">The name that games know it by.</param>
/// <param name="Rise">So many of the first places of a table rise at the season's end,</param>
/// <param name="Stay">so many after them stay,</param>
/// <param name="Fall">and so many of the last ones fall.</param>
/// <param name="Color">Its colour, as in HTML.</param>
/// <param name="Pace">What a middling bot earns here in a day.</param>
/// <param name="Prizes">The gems for the first place, the second, the third, the next two and the next five.</param>
internal sealed record LeagueTier(string Id, int Rise, int Stay, int Fall, string Color, int Pace, int[] Prizes)
{
    /// <summary>How many stand in a table.</summary>
    public int Places => Rise + Stay + Fall;
}
