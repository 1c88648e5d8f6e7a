namespace Studio.Game;

/// <summary>Chooses bots of the social service that the lobby suggests as opponents.</summary>
public sealed class SuggestedMatchManager
{
    private const int Backgrounds = 4;

    private readonly List<SuggestedMatch> _suggestedMatches = [];

    /// <summary>Null until <see cref="Init"/> is called.</summary>
    public SuggestedMatchesComponent? Tuning { get; private set; }

    public bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureSuggestedMatches);

    /// <summary>Chooses new suggestions once the service has sent its bots. If there are too few bots, the old suggestions are kept.</summary>
    public void Init()
    {
        Tuning = ET.Get(KnownETs.FeatureSuggestedMatches)?.Components?.SuggestedMatches;
        List<long> bots = [.. ServiceLocator.Social.Bots.BotPlayerIds];
        int count = Math.Min(Tuning?.NumActiveGames ?? 0, Tuning?.Stats.Count ?? 0);
        if (bots.Count < count)
        {
            return;
        }

        List<SuggestedMatchStat> stats = [.. Tuning?.Stats ?? []];
        List<int> backgrounds = [.. Enumerable.Range(1, Backgrounds)];
        stats.Shuffle();
        bots.Shuffle();
        backgrounds.Shuffle();
        _suggestedMatches.Clear();
        for (int i = 0; i < count; i++)
        {
            _suggestedMatches.Add(new(bots[i], stats[i], backgrounds[i % Backgrounds]));
        }

        if (IsFeatureUnlocked)
        {
            ServiceLocator.Social.Profiles.LoadPlayerProfiles(bots.Take(count)).WrapErrors();
        }
    }

    /// <summary>Fills the list with suggestions, one for each match that the player is short of.</summary>
    public void GetSuggestedMatches(List<SuggestedMatch> list, int numActiveGames)
    {
        if (Tuning is null)
        {
            return;
        }

        list.Clear();
        if (IsFeatureUnlocked)
        {
            list.AddRange(_suggestedMatches.Take(Tuning.NumActiveGames - numActiveGames));
        }
    }

    /// <summary>Removes a suggestion after the player has accepted it.</summary>
    public void RemoveSuggestedMatch(SuggestedMatch match)
    {
        int index = _suggestedMatches.FindIndex(m => m.BotId == match.BotId);
        if (index >= 0)
        {
            _suggestedMatches.RemoveAt(index);
        }
    }
}
