using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>A new player plays match after match, and only taps what the game suggests.</summary>
public sealed class FirstDaysTest : IDisposable
{
    private const int Matches = 50;

    /// <summary>Number of matches within which an unlocked feature must be announced.</summary>
    private const int Latest = 7;

    /// <summary>Minimum number of matches between two announcements.</summary>
    private const int Calm = 3;

    /// <summary>Features with a dialog of their own instead of an announcement or tutorial.</summary>
    private static readonly Dictionary<string, string> _ownNews = new()
    {
        ["e_feature_cosmetics"] = "e_ftue_tiles",
        ["e_feature_letrix"] = "LetrixNewFeatureDialog",
        ["e_feature_album"] = "AlbumEventIntroDialog",
        ["e_feature_pick_prize"] = "PickPrizeNewFeatureDialog",
        ["e_feature_piggy_bank"] = "PiggyBankDialog",
    };

    /// <summary>Features that unlock after a number of matches, but need no announcement.</summary>
    private static readonly string[] _silent =
    [
        // Features that open a dialog whenever there is something to show.
        "e_feature_motd", "e_feature_lto", "e_feature_rate_app", "e_feature_prize_wheel", "e_feature_album_reminder", "e_feature_dj_reminder_dialog", "e_feature_leagues_reminder",
        "e_feature_leagues_tutorial_prompt", "e_feature_quiet_invites_queue", "e_feature_quiet_invites_send", "e_feature_w2e_prompt",

        // Offers and adverts.
        "e_ad_interstitial", "e_ad_interstitial_vip", "e_feature_app_open_ads", "e_feature_app_open_ads_itt", "e_feature_itt_interrupt", "e_feature_forced_offers", "e_feature_iap_offers",
        "e_feature_low_gems_offer_prompt", "e_feature_perfect_deal_prompt", "e_feature_progressive_iap", "e_feature_starter_bundle_prompt", "e_feature_starter_bundle_099_prompt",
        "e_feature_subscription_secondary_offer", "e_feature_subscriptions_interstitial", "e_feature_subscriptions_renewal_interstitial",

        // Features that are explained at the table, or offered at the end of a match.
        "e_feature_daily_goals", "e_feature_hard_bot", "e_feature_re_roll_power_up", "e_feature_win_streak_ladder", "e_feature_keep_streak", "e_feature_keep_streak_rv", "e_feature_turn_rv",

        // Features that draw attention with a badge on their button or tab, or with a free match or gift on their card.
        "e_daily_bonus_cards", "e_feature_achievements", "e_feature_daily_leaderboards", "e_feature_daily_tasks", "e_feature_duel_journey", "e_feature_event_manager", "e_feature_high_score_event",
        "e_feature_leaderboard", "e_feature_ranking_challenge", "e_feature_solo_challenge", "e_feature_suggested_matches", "e_feature_teams",
        "e_feature_turns_progress_chest",

        // Features next to one that was announced: the league's booster, friends in the settings, the second kind of score event, and videos next to
        // the gifts.
        "e_feature_leagues_booster", "e_feature_facebook_settings_button", "e_feature_total_score_event", "e_feature_w2e_ladder",

        // Features that depend on the date, or on being invited by a partner.
        "e_feature_seasonal_achievements", "e_feature_rewarded_app",
    ];

    /// <summary>Buttons that lead on, in order of preference.</summary>
    private static readonly string[] _waysOn =
    [
        "GreatButton", "CollectButton", "ClaimButton", "ClaimPage", "ClaimAlbum", "GoButton", "GoToAlbum", "ActionButton", "OpenButton", "GotItButton", "Continue", "ContinueButton",
        "DoneButton", "TapButton", "CloseButton",
    ];

    private readonly StartedGame _game = new();

    /// <summary>Everything that opened by itself, with the number of matches played.</summary>
    private readonly List<(string Name, int Match)> _story = [];

    public void Dispose() => _game.Dispose();

    private static int GamesPlayed => GameState.Player.PlayerStats?.GamesPlayed ?? 0;

    private bool IsHome => LobbyScreenView.Current is { State: ScreenState.Shown } lobby && lobby.TabContainer.ActiveTab == lobby.HomeTabButton && _game.Top is null && !ServiceLocator.UXScripts.IsScriptActive;

    [Fact]
    public void New_features_are_announced_soon_after_unlocking_and_at_least_three_matches_apart()
    {
        _game.StartFirstMatch();
        _game.Leave();
        while (_game.FollowTutorial())
        {
            // The tutorial leads to the next match.
        }

        _game.WaitForTable();
        _game.Leave();
        while (GamesPlayed < Matches)
        {
            FinishMatch();
            ComeHome();
        }

        var heard = _game.Do(FindNews).ConvertAll(news => (news.Name, news.Opening, Told: _story.Where(told => told.Name == news.Name).Select(told => told.Match).ToList()));
        Assert.All(heard, news => Assert.True(
            news.Told is [var match] && match >= news.Opening && match <= news.Opening + Latest, $"{news.Name} opens after {news.Opening} matches, and was told after {string.Join(", ", news.Told)}"));
        var visits = heard.Select(news => news.Told[0]).Order().ToList();
        Assert.All(visits.Zip(visits.Skip(1)), pair => Assert.True(pair.Second - pair.First >= Calm, $"Something new after {pair.First} and {pair.Second} matches"));
        Assert.Empty(_game.Errors);
    }

    /// <summary>Returns the announcement of each feature, and after how many matches the feature unlocks.</summary>
    private static List<(string Name, int Opening)> FindNews()
    {
        var player = GameState.Player;
        var tutorials = player.GetEntityTemplatesByTag(EntityTag.Uxscript, includeAbstract: false);
        return
        [
            .. from template in player.GetEntityTemplatesByTag(EntityTag.Feature, includeAbstract: false)
               let name = ET.GetName(template)
               let opening = Feature.GetOpeningMatch(template.EntityTemplateId)
               where !_silent.Contains(name) && (opening > 0 || _ownNews.ContainsKey(name))
               select (_ownNews.GetValueOrDefault(name)
                   ?? template.Components.Feature.FeatureUnlockedPrompts.FirstOrDefault()?.DialogAsset.Path.Split('/')[^1]
                   ?? tutorials.Where(tutorial => tutorial.Components.Uxscript.Requirements?.Visible.Any(seen => seen.CheckSubject == "met_" + name) == true).Select(ET.GetName).FirstOrDefault()
                   ?? $"{name} lacks an announcement (feature_unlocked_prompts) and a tutorial (met_{name}). Where it needs neither, name it in _silent or _ownNews of this test. It", opening),
        ];
    }

    /// <summary>Wins two of three matches. Each match end has a panel, with which the win streak ladder introduces itself.</summary>
    private void FinishMatch()
    {
        _game.Do(async () =>
        {
            string id = await SampleGame.BeginBotMatch();
            bool isWon = GamesPlayed % 3 != 0;
            await SampleGame.PlayTurns(id, isWon ? 5100 : 4000, isWon ? 4000 : 5100);
            await ResolvedMatchCommand.Create(id, new() { TotalPointsWon = 5100, DidWin = isWon }, new() { TotalPointsWon = 4000, DidWin = !isWon }).Enqueue();
            if (Feature.IsUnlocked(KnownETs.FeatureWinStreakLadder))
            {
                FtueUnlockingFeaturesManager.MarkMet(KnownETs.FeatureWinStreakLadder);
            }
        }).WrapErrors();
        _game.Run(0.1);
        _game.ComeAgain();
    }

    private void ComeHome()
    {
        string last = "";
        for (int taps = 0; ; taps++)
        {
            string now = ServiceLocator.UXScripts.ActiveDriver?.ScriptName ?? _game.Top?.BaseParameters.AssetName.Split('/')[^1] ?? "";
            if (now != last && now.Length > 0)
            {
                _story.Add((now, GamesPlayed));
            }

            last = now;
            if (IsHome)
            {
                return;
            }

            Assert.True(taps < 100, $"It goes no further than {_game.Top} {string.Join('\n', _story)}");
            if (!_game.FollowTutorial() && !_game.TapAny(_waysOn))
            {
                if (_game.Top is not null || LobbyScreenView.Current is null)
                {
                    _game.PressBack();
                }
                else
                {
                    _game.TapAny("HomeTabButton");
                }
            }

            _game.Run(0.5);
        }
    }
}
