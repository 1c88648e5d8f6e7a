namespace Studio.Game;

// The ladder, and where bots stand on it.
public sealed partial class GameLeagueManager
{
    private const int _botKinds = 5;
    private const int _ownTier = 2;

    /// <summary>Gives the tier below; null at the foot.</summary>
    public LeagueTier? GetPreviousLeague(string tierId) => FindStep(tierId) is > 0 and var step ? Service.Configuration!.Tiers[step - 1] : null;

    /// <summary>Gives the tier above; null at the top. One that isn't there counts as the first.</summary>
    public LeagueTier? GetNextLeague(string tierId) =>
        Service.Configuration is { } rules && Math.Max(FindStep(tierId), 0) + 1 is var next && next < rules.Tiers.Count ? rules.Tiers[next] : null;

    /// <summary>The tier that no bot climbs to: it grew with the first seasons.</summary>
    public string GetMaxBotLeague() => Service.CurrentSeason switch
    {
        12 => "Rookie3",
        13 => "Pro1",
        14 or 15 => "Pro2",
        _ => "Genius",
    };

    /// <summary>Bots stand around the player, each always as far above or below.</summary>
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
