using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Offers gems for a video: once during each turn, and before a turn that follows a good one. These videos count towards the daily limit of videos
/// for gems.
/// </summary>
internal sealed class TurnVideos : TablePart
{
    private const string TurnSource = "turn_rv";
    private const string TurnStartSource = "turn_start_rv";
    private const int TurnGems = 5;
    private const int TurnStartGems = 7;
    private const int WellPaidGems = 20;
    private const int GoodTurn = 250;

    /// <summary>The number of gems shown on each button, or 0 if there is no offer.</summary>
    private readonly ShownTerms<int> _inTurn;
    private readonly ShownTerms<int> _atStart;

    public TurnVideos(MatchVisit visit)
        : base(visit)
    {
        _inTurn = new(() => IsTurnOffered ? GetGems(TurnGems) : 0, gems => Show(Table.TurnVideoButton, Table.TurnVideoLabel, gems));
        _atStart = new(() => IsTurnStartOffered ? GetGems(TurnStartGems) : 0, gems => Show(Table.TurnStartVideoButton, Table.TurnStartVideoLabel, gems));
    }

    private static bool IsWellPaid => ServiceLocator.Ads.IsHighCPMRewardedAdSlotReady();

    private bool IsAvailable => !Visit.Tutorial.IsActive && Feature.IsUnlocked(KnownETs.FeatureTurnRv) && ServiceLocator.Ads.IsRewardedVideoAvailable() && !Zomper.IsGemRvCapped();

    private bool IsTurnOffered => IsAvailable && Turn is { Status: PlayerTurnStatus.TurnStarted, UsedTurnRv: false };

    private bool IsTurnStartOffered => IsAvailable
        && Turn.Status == PlayerTurnStatus.StartTurn
        && Handler.GameState.GetPlayersLastTurn(GameState.Player.Id, 0)?.Score >= GoodTurn
        && (IsWellPaid || GameState.Player.GetExperimentVariant(ExperimentNames.TurnStartRv02, 0) == 1);

    /// <summary>Shows the current offers.</summary>
    public void Update()
    {
        _inTurn.Draw();
        _atStart.Draw();
    }

    public void Hide()
    {
        Table.TurnVideoButton.SceneObject.SetActive(false);
        Table.TurnStartVideoButton.SceneObject.SetActive(false);
    }

    public async Task WatchInTurn()
    {
        if (!Visit.IsBusy && _inTurn.Hold(out int gems) && gems > 0)
        {
            await Visit.WhileHere(SpawnRewardedVideo.ForGems(TurnSource, gems, MatchPlayerTurnUsedRvCommand.Create(Visit.MatchId)));
            Update();
        }
    }

    /// <summary>Whatever happens with the video, it isn't offered again before this roll.</summary>
    public async Task WatchAtStart()
    {
        if (!Visit.IsBusy && _atStart.Hold(out int gems) && gems > 0)
        {
            await Visit.WhileHere(SpawnRewardedVideo.ForGems(TurnStartSource, gems));
            Hide();
        }
    }

    private static int GetGems(int usual) => IsWellPaid ? WellPaidGems : usual;

    private static void Show(Button button, TextLabel label, int gems)
    {
        button.SceneObject.SetActive(gems > 0);
        label.Text = "×" + StringUtils.FormatNumber(gems);
    }
}
