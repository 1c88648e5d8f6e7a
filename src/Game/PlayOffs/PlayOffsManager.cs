namespace Studio.Game;

/// <summary>
/// A knock-out tournament with the player and fifteen bots. Only the player's own matches are played and stored. All other results follow from the
/// run's seed, so that they never change.
/// </summary>
public sealed partial class PlayOffsManager
{
    /// <summary>The id of the player's play-offs match, and its mode. There is only one at a time.</summary>
    public const string PlayOffsMatchId = "play_offs";

    public const string FreeEntryTimerName = "play_offs_free_entry";
    public const int TotalRounds = 4;
    public const int TotalPlayers = 16;
    public const int TotalBracketMatches = 15;

    /// <summary>How long a player can be away before the play-offs continue without them.</summary>
    public const int ForceCloseGraceSeconds = 900;

    private const int DefaultChampionReward = 50;
    private const int DefaultEntryCost = 10;
    private const int DefaultFreeEntryHours = 8;

    /// <summary>The number of each round's first match, followed by the total number of matches.</summary>
    private static readonly int[] _firstNodes = [0, 8, 12, 14, TotalBracketMatches];

    private static readonly Logger _log = Logger.For<PlayOffsManager>();

    public bool IsUnlocked => Feature.IsUnlocked(KnownETs.FeatureEvents) && Feature.IsUnlocked(KnownETs.FeaturePlayOffs);

    public int ChampionReward => GetTuningComponent()?.ChampionRewardGems ?? DefaultChampionReward;

    public PlayOffsLocalState GetState(Player? player = null) => (player ?? GameState.Player).PlayOffsLocalState ??= new();

    public PlayOffsTuningComponent? GetTuningComponent() => ET.Get(KnownETs.PlayOffsTuning)?.Components?.PlayOffsTuning;

    public int GetPlayerSlotIndex() => 0;

    /// <summary>Returns the player's match in a round. The player is always the first of the two.</summary>
    public int GetPlayerNodeForRound(int round) => round is > 0 and < TotalRounds ? _firstNodes[round] : 0;

    /// <summary>Returns the matches of a round in order.</summary>
    public static IEnumerable<int> GetNodes(int round) => Enumerable.Range(_firstNodes[round], _firstNodes[round + 1] - _firstNodes[round]);

    public static int GetRoundOf(int node) => Array.FindLastIndex(_firstNodes, first => first <= node);

    /// <summary>Returns the first of the two matches whose winners meet in this one. The second is the one after it.</summary>
    public static int GetFeeder(int node) => GetRoundOf(node) is var round and > 0 ? _firstNodes[round - 1] + (2 * (node - _firstNodes[round])) : -1;

    /// <summary>Returns the winner of a match between bots, as an index in the draw.</summary>
    public int ResolveBotWinnerSlot(int nodeIndex, long bracketSeed)
    {
        int winner = CreateGenerator(nodeIndex, bracketSeed).Next(2);
        return GetFeeder(nodeIndex) is var feeder and >= 0 ? ResolveBotWinnerSlot(feeder + winner, bracketSeed) : (2 * nodeIndex) + winner;
    }

    /// <summary>Returns the result of a match between bots. The winner is 0 for the first one and 1 for the second.</summary>
    public static (int Winner, int Score1, int Score2) ResolveBotMatch(int nodeIndex, long bracketSeed)
    {
        var generator = CreateGenerator(nodeIndex, bracketSeed);
        int winner = generator.Next(2);
        var (won, lost) = GenerateBotScores(generator);
        return winner == 0 ? (winner, won, lost) : (winner, lost, won);
    }

    public int GetOpponentSlotForRound(int round, int playerSlot) => round == 0
        ? (playerSlot == 0 ? 1 : 0)
        : ResolveBotWinnerSlot(GetFeeder(GetPlayerNodeForRound(round)) + 1, GetState().BracketSeed);

    public static (int Winner, int Loser) GenerateBotScores(Random generator)
    {
        int high = generator.Next(100);
        int winner = generator.Next(501) + (high <= 69 ? 5000 : high <= 89 ? 5500 : 6000);
        int low = generator.Next(100);
        int loser = low <= 9 ? generator.Next(1001) + 2500 : low <= 79 ? generator.Next(1001) + 3500 : generator.Next(401) + 4500;
        return (Round(winner), Round(loser));

        static int Round(int score) => (score + 25) / 50 * 50;
    }

    /// <summary>Draws the bots of a run, preferring those that weren't in the last one. If no bots are available, the old ones stay.</summary>
    public static void SelectBracketBots(PlayOffsLocalState state)
    {
        if (FindBots() is not { Count: > 0 } bots)
        {
            return;
        }

        var generator = new Random((int)state.BracketSeed);
        List<long> drawn = [.. bots.Where(id => !state.BracketBotIds.Contains(id))];
        drawn.Shuffle(generator);
        if (drawn.Count < TotalPlayers - 1)
        {
            List<long> previous = [.. bots.Where(state.BracketBotIds.Contains)];
            previous.Shuffle(generator);
            drawn.AddRange(previous);
        }

        state.BracketBotIds.Clear();
        state.BracketBotIds.Add(drawn.Take(TotalPlayers - 1));
    }

    /// <summary>Returns the difficulty of a round. Later rounds than those authored use the last one. 0 if there is none.</summary>
    public int GetBotDifficultyEtid(int round)
    {
        var tuning = GetTuningComponent();
        var difficulties = GetState().ChampionshipCount > 0 ? tuning?.ChampionDifficultyEtids : tuning?.NormalDifficultyEtids;
        return difficulties is not { Count: > 0 } ? 0 : round >= 0 && round < difficulties.Count ? difficulties[round] : difficulties[^1];
    }

    public string GetBotNameForSlot(int slot) => GetBotProfileForSlot(slot)?.ScreenNameWithoutSuffix is { Length: > 0 } name ? name : Loc.alize("play_offs_unknown");

    public PlayerProfile? GetBotProfileForSlot(int slot) =>
        slot > 0 && slot <= GetState().BracketBotIds.Count ? ServiceLocator.Social.Profiles.GetCachedProfile(GetState().BracketBotIds[slot - 1]) : null;

    /// <summary>Returns the bots whose names and pictures are known, if there are enough of them.</summary>
    private static List<long> FindBots()
    {
        List<long> bots = ServiceLocator.Social.Bots.BotPlayerIds;
        var known = bots.FindAll(id => ServiceLocator.Social.Profiles.HasPlayerProfileCached(id));
        return known.Count < TotalPlayers - 1 ? bots : known;
    }

    private static Random CreateGenerator(int node, long bracketSeed) => new(unchecked((int)bracketSeed + node + (100 * GetRoundOf(node))));
}
