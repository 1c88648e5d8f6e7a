namespace Studio.Game;

/// <summary>The daily word game. All progress stands in the player's record, which only its commands change.</summary>
public sealed partial class LetrixManager
{
    public const string InteractTimer = "letrix_interact";

    private static readonly Logger _log = Logger.For<LetrixManager>();

    public LetrixManager() => FirstBoard = new() { BoardLocEtid = KnownETs.LetrixGameBoardLocEasy };

    public EntityTemplate? FeatureET { get; private set; }

    /// <summary>The board that is offered first each day.</summary>
    public LetrixExtraBoard FirstBoard { get; }

    /// <summary>The player has handed in a word before. Who hasn't is told the rules.</summary>
    public bool HasGuessed => GameState.Player.LetrixBoardStates.Values.Any(board => board.BoardWordStates.Values.Any(word => word.Guesses.Count > 0));

    public bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureLetrix);

    /// <summary>Whether daily words that are solved in a row count as a streak across all boards.</summary>
    public bool IsStreakEnabled => IsStreakOn(GameState.Player, GameTime.Now);

    /// <summary>No board is in hard mode yet.</summary>
    public bool IsHardMode(int boardEtid) => false;

    public void Init() => FeatureET = ET.Get(KnownETs.FeatureLetrix);

    /// <summary>What is added to the price of each power-up.</summary>
    public int GetExtraPowerupCost() => GetVariant(GameState.Player, GameTime.Now)?.CostIncrease ?? 0;

    /// <summary>Opens the game on a board.</summary>
    public async Task BeginLetrixGame(int gameBoardEtid, string statsSource, string fromView, bool isProgressionQuest)
    {
        Stats.Count(StatsAction.letrix_play, (StatsProp.source, statsSource));
        if (ServiceLocator.UI.ActiveScene is { } scene)
        {
            var args = new LetrixGameScreen.Args { gameBoardEtid = gameBoardEtid, isProgressionQuest = isProgressionQuest };
            await scene.BeginShowScreenAsync(MainScene.LetrixGameViewId, args, immediate: false, back: false, TransitionType.Swipe);
        }
    }

    internal static LetrixFeatureComponent? GetTuning(Player player) =>
        player.GetEntityTemplateById(KnownETs.FeatureLetrix)?.Components?.LetrixFeature;

    internal static bool IsStreakOn(Player player, DateTime time) =>
        GetTuning(player) is { } tuning
        && ServiceLocator.Requirements.CheckRequirements(tuning.StreakFeatureRequirements, player, time).Successful;

    /// <summary>The first variant that is meant for the player; null when none is.</summary>
    internal static LetrixVariantTuning? GetVariant(Player player, DateTime time) =>
        GetTuning(player)?.VariantTuning.FirstOrDefault(v => ServiceLocator.Requirements.CheckRequirements(v.Requirements, player, time).Successful);
}
