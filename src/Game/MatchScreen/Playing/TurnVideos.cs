using Studio.Engine;

namespace Studio.Game;

/// <summary>Gems for a video: once in each turn, and before a turn that follows a good one. They are among the videos of the day that bring gems.</summary>
internal sealed class TurnVideos(MatchVisit visit) : TablePart(visit)
{
    private const string TurnSource = "turn_rv";
    private const string TurnStartSource = "turn_start_rv";
    private const int TurnGems = 5;
    private const int TurnStartGems = 7;
    private const int WellPaidGems = 20;
    private const int GoodTurn = 250;

    private static bool IsWellPaid => ServiceLocator.Ads.IsHighCPMRewardedAdSlotReady();

    private bool IsAvailable => !Visit.Tutorial.IsActive && Feature.IsUnlocked(KnownETs.FeatureTurnRv) && ServiceLocator.Ads.IsRewardedVideoAvailable() && !Zomper.IsGemRvCapped();

    private bool IsTurnOffered => IsAvailable && Turn is { Status: PlayerTurnStatus.TurnStarted, UsedTurnRv: false };

    private bool IsTurnStartOffered => IsAvailable
        && Turn.Status == PlayerTurnStatus.StartTurn
        && Handler.GameState.GetPlayersLastTurn(GameState.Player.Id, 0)?.Score >= GoodTurn
        && (IsWellPaid || GameState.Player.GetExperimentVariant(ExperimentNames.TurnStartRv02, 0) == 1);

    /// <summary>Shows what is offered now.</summary>
    public void Update()
    {
        Show(Table.TurnVideoButton, Table.TurnVideoLabel, IsTurnOffered, TurnGems);
        Show(Table.TurnStartVideoButton, Table.TurnStartVideoLabel, IsTurnStartOffered, TurnStartGems);
    }

    public void Hide()
    {
        Table.TurnVideoButton.SceneObject.SetActive(false);
        Table.TurnStartVideoButton.SceneObject.SetActive(false);
    }

    public async Task WatchInTurn()
    {
        if (!Visit.IsBusy && IsTurnOffered)
        {
            await Visit.WhileHere(Watch(TurnSource, TurnGems, MatchPlayerTurnUsedRvCommand.Create(Visit.MatchId)));
            Update();
        }
    }

    /// <summary>However the video ends, it isn't offered again before this roll.</summary>
    public async Task WatchAtStart()
    {
        if (!Visit.IsBusy && IsTurnStartOffered)
        {
            await Visit.WhileHere(Watch(TurnStartSource, TurnStartGems));
            Hide();
        }
    }

    private static Task Watch(string source, int gems, params PlayerCommand[] others) =>
        SpawnRewardedVideo.ForGems(source, IsWellPaid ? WellPaidGems : gems, others);

    private static void Show(Button button, TextLabel label, bool isOffered, int gems)
    {
        button.SceneObject.SetActive(isOffered);
        label.Text = "×" + StringUtils.FormatNumber(IsWellPaid ? WellPaidGems : gems);
    }
}
