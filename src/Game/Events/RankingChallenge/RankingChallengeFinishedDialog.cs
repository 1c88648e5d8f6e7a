using Studio.Engine;

namespace Studio.Game;

/// <summary>The end of a ranking challenge match: its ten turns, the total with today's place, and the rewards, which a video doubles.</summary>
public sealed class RankingChallengeFinishedDialog : BaseDialog<RankingChallengeFinishedDialogParams>
{
    private const string DoubleSource = "ranking_challenge_x2";

    public List<RankingTurnItem> Turns = [];
    public TextLabel TotalLabel = null!;

    /// <summary>"more" for the best match of the day, else "less".</summary>
    public StateSwitch Score = null!;
    public TextLabel LessLabel = null!;
    public Chip Place = null!;
    public List<RewardLineItem> RewardItems = [];
    public SceneObject DoubleButton = null!;

    private bool _isDoubled;

    /// <summary>Completes when the player closes the dialog. Returns the additional rewards for watching a video.</summary>
    public static Task<IReadOnlyList<Grant>> Display(MatchEndSummary summary) => new RankingChallengeFinishedDialogParams { Summary = summary }.Open();

    protected override void Show()
    {
        var summary = Parameters.Summary;
        int points = summary.playerPerformance.TotalPointsWon;
        var turns = ServiceLocator.Zomper.GetMatch(summary.matchId)!.DeserializedGameState!.Turns;
        for (int i = 0; i < Turns.Count; i++)
        {
            Turns[i].Show(i + 1, turns.ElementAtOrDefault(i)?.Score ?? 0);
        }

        TotalLabel.CountTo(0, points, 0.8f, StringUtils.FormatNumber);
        var day = summary.Brought.RankingDay;
        int best = day?.ScoreAfter ?? points;
        Score.State = points < best ? "less" : "more";
        LessLabel.Text = Loc.alize("ranking_challenge_score_less", "score", StringUtils.FormatNumber(best));
        int place = day is null ? 0 : day.RankAfter + 1;
        Place.SafeSetActive(place > 0);
        Place.Text = Loc.alize("ranking_challenge_place", "place", StringUtils.GetOrdinal(place));
        RewardLineItem.RenderAll(RewardItems, summary.grants);

        DoubleButton.SetActive(summary.HasGrants && ServiceLocator.Ads.IsRewardedVideoAvailable());
    }

    /// <summary>Marks the end of the match as seen. If the game restarts earlier, it is shown again.</summary>
    protected override void BeforeClose() => Parameters.Summary.MarkSeen().WrapErrors();

    /// <summary>Grants all rewards a second time if the player watches a whole video.</summary>
    private async Task OnDoubleClicked()
    {
        if (_isDoubled || !await SpawnRewardedVideo.Watch(DoubleSource))
        {
            return;
        }

        _isDoubled = true;
        DoubleButton.Live()?.SetActive(false);
        Parameters.Result = await Parameters.Summary.GiveAgain(GrantContextType.RankingChallengeX2);
        await Wait(0.25);
        RewardItems.Where(item => item.SceneObject.ActiveSelf).ForEach(item => item.ShowDoubled());
        await Wait(1);
        Close();
    }
}
