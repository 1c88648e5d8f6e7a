namespace Studio.Game;

// Generates the opponents of a journey. They aren't stored, because the event's id is the random seed and always leads to the same ones.
public sealed partial class DuelJourneyManager
{
    private readonly Dictionary<(long EventId, int Variant, int Tuning), List<DuelJourneyLevel>> _levels = [];

    /// <summary>
    /// The bosses, the names of the other opponents, and the number of lives, which can differ for players who have made a purchase.
    /// </summary>
    public static DuelJourneyLocalComponent Tuning => ET.Get(TuningEtid)!.Components.DuelJourneyLocal;

    private static int TuningEtid => GameState.Player.GetTotalLifetimeSpendCents() > 0 ? KnownETs.DuelJourneyLocalTuning : KnownETs.DuelJourneyNonPayerTuning;

    /// <summary>Returns all duels of a journey. The last one is against the boss.</summary>
    public IReadOnlyList<DuelJourneyLevel> GetLevels(EventInstance journey)
    {
        var configuration = journey.Configuration.Scope.Journey!;
        int variant = ChooseVariant(journey.UniqueId, configuration);
        var key = (journey.UniqueId, variant, TuningEtid);
        if (!_levels.TryGetValue(key, out var levels))
        {
            // If the player's override has no ladder, the ladders for all players are used.
            levels = variant < 0 ? [] : MakeLevels(journey, configuration.Overrides[variant].Ladders);
            _levels[key] = levels = levels.Count > 0 ? levels : MakeLevels(journey, configuration.Ladders);
        }

        return levels;
    }

    /// <summary>
    /// Returns the boss of a journey. If the player has already met a boss there, it stays the same, even if new bosses have changed the order.
    /// </summary>
    public static DuelJourneyLocalComponent.Types.Character GetBoss(EventInstance journey)
    {
        var all = Tuning.BossCharacters;
        if (GameState.Player.GetFlag(SeenEventFlag, -1) == (int)journey.UniqueId && all.ElementAtOrDefault(GameState.Player.GetFlag(SeenBossFlag, 0) - 1) is { } met)
        {
            return met;
        }

        int index = (int)journey.UniqueId;
        if (journey.Configuration.Scope.Journey?.Bosses is { } bosses)
        {
            index = bosses.IndexOffset + (int)MathF.Round((float)(journey.StartsOn - bosses.FirstEvent).TotalSeconds / bosses.RecurSeconds);
        }

        return all[((index % all.Count) + all.Count) % all.Count];
    }

    /// <summary>Selects the override whose ladders the player gets, and stores it for the whole journey.</summary>
    /// <returns>The index of the override, or -1 for the ladders that all other players get.</returns>
    private static int ChooseVariant(long eventId, DuelJourneyConfiguration configuration)
    {
        int saved = GetState(eventId, null).ConfigIndex;
        if (saved >= 0 && saved < configuration.Overrides.Count)
        {
            return saved;
        }

        int found = configuration.Overrides.FindIndex(choice => ServiceLocator.Requirements.CheckRequirements(choice.Requirements, GameState.Player, GameTime.Now));
        if (found >= 0)
        {
            DuelJourneySetConfigIndexCommand.Create(eventId, found).Enqueue().WrapErrors();
        }

        return found;
    }

    private static List<DuelJourneyLevel> MakeLevels(EventInstance journey, List<DuelJourneyConfiguration.Ladder> ladders)
    {
        var random = new Random((int)journey.UniqueId);
        int draw = random.Next(1, 101);
        int sum = 0;
        if (ladders.Find(ladder => (sum += ladder.PickChance) >= draw) is not { } chosen)
        {
            return [];
        }

        // Sorted by name, because the list is shuffled when a player creates an account.
        List<string> faces = [.. ServiceLocator.Social.Profiles.AvailableProfileImages.Order(StringComparer.Ordinal)];
        var boss = GetBoss(journey);
        List<DuelJourneyLevel> levels = [];
        for (int number = 1; number < chosen.NumLevels; number++)
        {
            string name = Draw(Tuning.BotNames, levels.ConvertAll(level => level.Name));
            levels.Add(new(FindBot(number), name, Draw(faces, levels.ConvertAll(level => level.Icon))));
        }

        if (chosen.NumLevels > 0)
        {
            levels.Add(new(KnownETs.BotDifficultyDjVeryHard, Loc.Named(boss.Name), boss.BotIcon));
        }

        return levels;

        int FindBot(int number) =>
            chosen.Bots.Find(range => range.MinLevel <= number && (range.MaxLevel < 1 || number <= range.MaxLevel))?.DifficultyEtid ?? 0;

        // Avoids duplicates if there are enough names or avatars.
        string Draw(IReadOnlyList<string> all, List<string> taken)
        {
            int index = random.Next(0, all.Count);
            while (all.Count >= chosen.NumLevels && taken.Contains(all[index]))
            {
                index = (index + 1) % all.Count;
            }

            return all[index];
        }
    }
}
