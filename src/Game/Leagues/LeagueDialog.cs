using Studio.Engine;

namespace Studio.Game;

/// <summary>The player's league: the leaderboard, the remaining time, the tiers, and ways to earn more points.</summary>
public sealed class LeagueDialog : Component
{
    private const string HowToFlag = "league_how_to_win_cups";

    private const float Top = -352;
    private const float TopBelowCampaign = -428;

    public LeagueListView LeaderboardContents = null!;
    public TextLabel LeagueName = null!;
    public TextLabel RemainingTime = null!;

    /// <summary>The tiers around the player's own, which is in the middle.</summary>
    public LeagueTierStrip Tiers = null!;

    /// <summary>"loading", "table", "empty" or "failed".</summary>
    public StateSwitch State = null!;
    public SceneObject PointsBadge = null!;

    /// <summary>Announces a campaign, for example at weekends. Hidden if there is none.</summary>
    public SceneObject MoreCups = null!;
    public TextLabel MoreCupsText = null!;

    /// <summary>The background of the leaderboard, below the announcement.</summary>
    public RectTransform Well = null!;
    public LeagueBoosterTier LeagueBoosterTier = null!;

    private int _displays;
    private LeagueManager? _followed;

    /// <summary>True while this class is loading the leaderboard. It then shows the result itself, so updates are ignored.</summary>
    private bool _isLoading;

    private static GameLeagueManager Leagues => ServiceLocator.Leagues;

    private bool CanSpeak => !IsDestroyed && GetComponentInParent<LeaguesTabContent>() is { CanSpeak: true };

    /// <summary>
    /// Shows the leaderboard, and keeps it up to date while it is visible. The first visit begins with an explanation of the leagues. The result of
    /// the last season is shown afterwards.
    /// </summary>
    public async Task Display(string source)
    {
        int display = ++_displays;
        Follow(Leagues.Service);
        Stats.Count(StatsAction.leagues_view_main_dialog, (StatsProp.source, source));
        PointsBadge.SetActive(GameState.Player.GetFlag(HowToFlag, -1) < 1);
        Render();
        if (LeagueTutorialDialog.IsDue)
        {
            // Completing the explanation earns points, which only members can get.
            await Leagues.RegisterIfRequired();
            await Explain();
        }

        await BeginLoad();
        if (display == _displays)
        {
            await ShowResult();
        }
    }

    /// <summary>Shows pending messages when the lobby opens with this tab.</summary>
    public async Task Greet()
    {
        await Explain();
        await ShowResult();
    }

    protected override void OnDisable() => Follow(null);

    private async Task Explain()
    {
        if (LeagueTutorialDialog.IsDue && Leagues.IsRegistered && CanSpeak)
        {
            await LeagueTutorialDialog.Display();
        }
    }

    /// <summary>Loads the leaderboard if necessary, and shows it.</summary>
    private async Task BeginLoad()
    {
        var service = Leagues.Service;
        if (service.LeagueLeaderboard is not { IsDirty: false, IsStale: false })
        {
            State.State = service.LeagueLeaderboard is null ? "loading" : State.State;
            _isLoading = true;
            try
            {
                await Leagues.SendPoints();
                await Leagues.RefreshLeaderboard();
            }
            finally
            {
                _isLoading = false;
            }
        }

        await ShowTable(scrolls: true);
    }

    private async Task ShowTable(bool scrolls)
    {
        if (IsDestroyed)
        {
            return;
        }

        Render();
        if (Leagues.Service.LeagueLeaderboard is not { } table || Leagues.CurrentTier is not { } tier)
        {
            State.State = "failed";
            return;
        }

        await ServiceLocator.Social.Profiles.LoadPlayerProfiles(table.Members.Select(member => member.PlayerId));
        if (IsDestroyed || table != Leagues.Service.LeagueLeaderboard)
        {
            return;
        }

        State.State = table.Members.Count > 0 ? "table" : "empty";
        LeaderboardContents.RenderLeaderboard(table.Members, tier);
        if (scrolls)
        {
            LeaderboardContents.ScrollToMyPosition();
        }

        LeagueLastSeen.Remember(table);
    }

    private void Follow(LeagueManager? service)
    {
        if (_followed is not null)
        {
            _followed.OnLeaderboardUpdated -= OnLeaderboardUpdated;
        }

        _followed = service;
        if (service is not null)
        {
            service.OnLeaderboardUpdated += OnLeaderboardUpdated;
        }
    }

    private void OnLeaderboardUpdated()
    {
        if (!_isLoading)
        {
            ShowNews().WrapErrors();
        }
    }

    private async Task ShowNews()
    {
        await ShowTable(scrolls: false);
        await ShowResult();
    }

    /// <summary>Shows the result of the last season, even if the season ends while the player is looking at the leaderboard.</summary>
    private async Task ShowResult()
    {
        if (CanSpeak && Leagues.GetFirstUnclaimedReward() is { } result)
        {
            await LeagueRewardsDialog.Display(result, openLeagueDialogOnClose: false);
            await ShowTable(scrolls: true);
        }
    }

    private void Render()
    {
        string league = Leagues.Service.CurrentLeague is { Length: > 0 } current ? current : "Beginner1";
        LeagueName.Text = LeagueBadges.NameOf(league);
        if (Leagues.TimeTillNextLeague is var left && left > TimeSpan.Zero)
        {
            Countdown.Begin(RemainingTime, GameTime.Now + left, Render);
        }
        else
        {
            RemainingTime.Text = Loc.alize("league_time_soon");
        }

        Tiers.Show(league);
        int percent = (int)Math.Round((GameLeagueManager.GetModifierForAction(LeagueAction.WinMatch) - 1) * 100);
        MoreCups.SetActive(percent > 0);
        MoreCupsText.Text = Loc.alize("league_more_cups", "percent", StringUtils.FormatNumber(percent));
        Well.OffsetMax = Well.OffsetMax with { Y = percent > 0 ? TopBelowCampaign : Top };
        RenderBooster();
    }

    private void RenderBooster()
    {
        bool isOpen = Feature.IsUnlocked(KnownETs.FeatureLeaguesBooster);
        LeagueBoosterTier.SceneObject.SetActive(isOpen);
        if (isOpen)
        {
            LeagueBoosterTier.RenderEmbedded();
        }
    }

    private Task OnRetryClicked()
    {
        State.State = "loading";
        return BeginLoad();
    }

    private void OnDivisionsInfoClicked() => LeagueDivisionsDialog.Display().WrapErrors();

    private void OnPointsInfoClicked()
    {
        SetFlagCommand.Create(HowToFlag, 1).Enqueue().WrapErrors();
        PointsBadge.SetActive(false);
        LeagueActionsDialog.Display().WrapErrors();
    }

    private async Task OnLeagueBoosterUpsellClicked()
    {
        await LeagueBoosterDialog.Display("leagues_tab");
        RenderBooster();
    }

    private void OnLeaguesTutorialClicked() => LeagueTutorialDialog.Display().WrapErrors();
}
