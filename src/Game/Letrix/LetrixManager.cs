namespace Studio.Game;

/// <summary>The daily word game. All progress is stored in the player record and changed only by commands.</summary>
public sealed partial class LetrixManager
{
    public const string InteractTimer = "letrix_interact";

    private static readonly Logger _log = Logger.For<LetrixManager>();

    public LetrixManager() => FirstBoard = new() { BoardLocEtid = KnownETs.LetrixGameBoardLocEasy };

    public EntityTemplate? FeatureET { get; private set; }

    /// <summary>The board that is offered first each day.</summary>
    public LetrixExtraBoard FirstBoard { get; }

    /// <summary>True if the player has submitted a word before. Others are shown the rules.</summary>
    public bool HasGuessed => GameState.Player.LetrixBoardStates.Values.Any(board => board.BoardWordStates.Values.Any(word => word.Guesses.Count > 0));

    public bool IsFeatureUnlocked => Feature.IsUnlocked(KnownETs.FeatureLetrix);

    /// <summary>Whether daily words that are found in a row count as a streak across all boards.</summary>
    public bool IsStreakEnabled => IsStreakOn(GameState.Player, GameTime.Now);

    /// <summary>Always false: no board has a hard mode yet.</summary>
    public bool IsHardMode(int boardEtid) => false;

    public void Init() => FeatureET = ET.Get(KnownETs.FeatureLetrix);

    /// <summary>Returns the surcharge on the price of each power-up.</summary>
    public int GetExtraPowerupCost() => GetVariant(GameState.Player, GameTime.Now)?.CostIncrease ?? 0;

    /// <summary>Opens the word game on a board.</summary>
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

    /// <summary>Returns the first variant whose requirements the player meets, or null.</summary>
    internal static LetrixVariantTuning? GetVariant(Player player, DateTime time) =>
        GetTuning(player)?.VariantTuning.FirstOrDefault(v => ServiceLocator.Requirements.CheckRequirements(v.Requirements, player, time).Successful);
}
