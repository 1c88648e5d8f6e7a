namespace Studio.Game;

// The order of the tiers, and the tiers that bots belong to.
public sealed partial class GameLeagueManager
{
    private const int _botKinds = 5;
    private const int _ownTier = 2;

    /// <summary>Returns the next lower tier, or null for the lowest.</summary>
    public LeagueTier? GetPreviousLeague(string tierId) => FindStep(tierId) is > 0 and var step ? Service.Configuration!.Tiers[step - 1] : null;

    /// <summary>Returns the next higher tier, or null for the highest. An unknown tier counts as the lowest.</summary>
    public LeagueTier? GetNextLeague(string tierId) =>
        Service.Configuration is { } rules && Math.Max(FindStep(tierId), 0) + 1 is var next && next < rules.Tiers.Count ? rules.Tiers[next] : null;

    /// <summary>Returns the first tier that bots can't reach. It was raised during the first seasons.</summary>
    public string GetMaxBotLeague() => Service.CurrentSeason switch
    {
        12 => "Rookie3",
        13 => "Pro1",
        14 or 15 => "Pro2",
        _ => "Genius",
    };

    /// <summary>Returns a bot's tier. Bots are distributed around the player's tier, and each keeps its distance to the player.</summary>
    public string GetBotLeague(PlayerProfile bot)
    {
        string league = Service.CurrentLeague;
        int steps = FindStep(league) < 0 ? 0 : (int)(bot.PlayerId % _botKinds) - _ownTier;
        for (; steps < 0; steps++)
        {
            league = GetPreviousLeague(league)?.Id ?? league;
        }

        for (; steps > 0; steps--)
        {
            league = GetNextLeague(league) is { } next && next.Id != GetMaxBotLeague() ? next.Id : league;
        }

        return league;
    }

    private int FindStep(string tierId) => Service.Configuration?.Tiers.FindIndex(tier => tier.Id == tierId) ?? -1;
}
