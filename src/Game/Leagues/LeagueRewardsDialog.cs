using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Shows the result of a season in several steps: the player's rank, the final leaderboard, the prize, and the next season's tier. Players who have
/// neither won a prize nor been promoted only see the first step.
/// </summary>
public sealed class LeagueRewardsDialog : BaseDialog<LeagueRewardsDialogParams>
{
    private const int PodiumPlaces = 3;

    /// <summary>Delay before the last button appears, so that a double tap doesn't skip the last step.</summary>
    private const double ButtonDelay = 0.4;

    public CanvasGroup IntroCanvas = null!;
    public CanvasGroup FinalLeaderboardCanvas = null!;
    public CanvasGroup NextSeasonCanvas = null!;
    public Button IntroButton = null!;
    public Button TableButton = null!;

    /// <summary>"promoted", "demoted" or "stay".</summary>
    public StateSwitch OutcomeSwitch = null!;
    public Picture Badge = null!;
    public TextLabel OutcomeLabel = null!;
    public TextLabel PlaceLabel = null!;
    public TextLabel PointsLabel = null!;

    /// <summary>The second, first and third place, from left to right.</summary>
    public List<LeaguePodiumPlace> Podium = [];
    public LeagueListView LeaderboardContents = null!;

    public LeagueDivisionPyramidView DivisionsView = null!;
    public Button OkButton = null!;
    public Particles Confetti = null!;

    /// <summary>Loads the profiles for the final leaderboard while the player is reading the first step.</summary>
    private Task _profiles = Task.CompletedTask;

    private LeagueReward Result => Parameters.Reward;

    private bool IsWorthATale => Result.DidPromote || Result.Reward?.Rewards.Count > 0;

    /// <summary>Completes when the player has seen all steps.</summary>
    public static Task<bool> Display(LeagueReward reward, bool openLeagueDialogOnClose) =>
        new LeagueRewardsDialogParams { Reward = reward, OpenLeagueDialogOnClose = openLeagueDialogOnClose }.Open();

    /// <summary>The back key acts like the visible button.</summary>
    public override void OnEscapePressed() =>
        Array.Find([IntroButton, TableButton, OkButton], button => button.SceneObject.ActiveInHierarchy)?.SimulateClick();

    protected override void Show()
    {
        Stats.Count(StatsAction.leagues_view_end_sequence);
        Stats.CountOnce(StatsAction.view_end_of_league_sequence, (StatsProp.next_league, Result.NewLeague));
        LeagueAttribution.Tell(Result);
        _profiles = ServiceLocator.Social.Profiles.LoadPlayerProfiles(Result.FinalLeaderboard?.Members.Select(member => member.PlayerId) ?? []);
        ShowOnly(IntroCanvas);
        OutcomeSwitch.State = Result.DidPromote ? "promoted" : Result.DidDemote ? "demoted" : "stay";
        LeagueBadges.ShowBadge(Badge, Result.NewLeague);
        OutcomeLabel.Text = Loc.alize(
            Result.DidPromote ? "league_result_promoted" : Result.DidDemote ? "league_result_demoted" : "league_result_stay", "league", LeagueBadges.NameOf(Result.NewLeague));
        PlaceLabel.Text = Loc.alize("league_result_place", "place", StringUtils.FormatNumber(Result.Position + 1));
        PointsLabel.Text = StringUtils.FormatNumber(Result.FinalLeaderboard?.Me?.Score ?? 0);
        ServiceLocator.Sound.PlayClip(Result.DidDemote ? "MatchOverLost" : "MatchOver");
    }

    protected override void AfterClose()
    {
        if (Parameters.OpenLeagueDialogOnClose)
        {
            LobbyScreenView.OpenLeagues("rewards_dialog");
        }
    }

    private async Task OnIntroContinueClicked()
    {
        if (!IsWorthATale)
        {
            await TakePrize();
            Close();
        }
        else if (Result.FinalLeaderboard is { Members.Count: > 0 } table && ServiceLocator.Leagues.Service.GetLeagueTier(Result.CompletedLeague) is { } tier)
        {
            await WhileOpen(Task.WhenAny(_profiles));
            ShowOnly(FinalLeaderboardCanvas);
            foreach (var (place, podium) in new[] { 1, 0, 2 }.Zip(Podium))
            {
                podium.Show(table.Members.ElementAtOrDefault(place));
            }

            LeaderboardContents.RenderLeaderboard(table.Members, tier, PodiumPlaces);
            LeaderboardContents.ScrollToMyPosition(0.4f);
        }
        else
        {
            await GoOn();
        }
    }

    private Task OnLeaderboardSlideContinueClicked() => GoOn();

    private async Task GoOn()
    {
        await TakePrize();
        ShowOnly(NextSeasonCanvas);
        OkButton.SceneObject.SetActive(false);
        var way = DivisionsView.AnimatePerformance(Result);

        // The player can continue before the animation has finished.
        await Wait(ButtonDelay);
        OkButton.SceneObject.SetActive(true);
        await WhileOpen(way);
        if (Result.DidPromote)
        {
            Confetti.Play();
        }
    }

    /// <summary>Grants the prize before the chest is shown. It is granted exactly once, even if the game is killed or the service fails.</summary>
    private async Task TakePrize()
    {
        IReadOnlyList<Grant> prize = [];
        var note = new PaidPrize
        {
            EventId = -Result.Season,
            EventIcon = "icons/trophy",
            EventName = LeagueBadges.NameOf(Result.CompletedLeague),
            Chest = Result.Reward?.ChestType ?? "",
            Rank = Result.Position + 1,
        };
        await WhileOpen(UnseenPrizes.Pay(note, async () =>
            prize = [.. (await ClaimLeagueRewardsCommand.Create(Result.Season, Result.Position, Result.Note, Result.Reward?.Rewards).Enqueue()).ClaimLeagueRewardsResult?.Grants ?? []]));
        ServiceLocator.Leagues.MarkLeagueRewardSeen(Result, Result.FinalLeaderboard?.Me?.Score ?? 0).WrapErrors();
        if (prize.Count > 0)
        {
            var offer = FindOffer();
            Grant[] shown = offer is null ? [.. prize] : [.. prize, ServiceLocator.MegaRewards.CreateMegaRewardGrant()];
            await WhileOpen(ChestOverlayDialog.Display(Result.Reward!.ChestType, shown, systemDialog: false, opensAtOnce: true));
            await KeepPrizeCommand.CreateSeen(note.EventId).Enqueue();
            if (offer is not null)
            {
                await WhileOpen(MegaRewardsOfferDialog.Display(offer));
            }
        }
    }

    /// <summary>Returns a partner offer to show with the prize, or null. Only some players get one.</summary>
    private static MegaRewardsFetchedRewards? FindOffer() =>
        GameState.Player.GetExperimentVariant(ExperimentNames.MegaRewardsV2, 0) > 0
        && ServiceLocator.MegaRewards.IsAvailable(MegaRewardsManager.MegaRewardsPlacementLeague, ignoreCooldown: true)
            ? ServiceLocator.MegaRewards.GetLoadedRewardsForPlacement(MegaRewardsManager.MegaRewardsPlacementLeague)
            : null;

    private void ShowOnly(CanvasGroup slide)
    {
        UIUtils.ShowOnly(slide.SceneObject, IntroCanvas.SceneObject, FinalLeaderboardCanvas.SceneObject, NextSeasonCanvas.SceneObject);
        slide.Alpha = 0;
        slide.FadeTo(1, 0.4f);
    }
}
