namespace Studio.Backend;

/// <summary>A tier of the leagues.</summary>
/// <param name="Id">The name that games use for the tier.</param>
/// <param name="Rise">The number of players at the top of a leaderboard who are promoted at the end of the season.</param>
/// <param name="Stay">The number of players after them who stay in the tier.</param>
/// <param name="Fall">The number of players at the bottom who are relegated.</param>
/// <param name="Color">The colour, in HTML notation.</param>
/// <param name="Pace">The number of points that an average bot earns in a day.</param>
/// <param name="Prizes">The gems for the first, second and third position, for each of the next two, and for each of the next five.</param>
internal sealed record LeagueTier(string Id, int Rise, int Stay, int Fall, string Color, int Pace, int[] Prizes)
{
    /// <summary>The number of places on a leaderboard.</summary>
    public int Places => Rise + Stay + Fall;
}
