/*
 * Sets up scenes of the league table, its dialogs and the results of a season. Each scene makes
 * the player experienced and joins a sample league before it shows anything, as the dialogs read
 * the league from global services. Open goes through the lobby's league button, Over shows a
 * dialog above the lobby, and Remind picks a reminder for a place. The later result scenes build
 * on the earlier ones and press on through the same dialog.
 */
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The player's league, its dialogs, and the end of a season.</summary>
public static class LeagueScenes
{
    public static void Table() => Open(() => SampleLeague.Join());

    /// <summary>At weekends, each win earns more cups.</summary>
    public static void MoreCups() => Open(() =>
    {
        const string weekend =
            """{"LiveOpsInit":{"Catalog":{"LiveOpsEvents":[{"UniqueId":1,"StartsOn":0,"EndsOn":9999999999,"TemplateName":"weekend","Configuration":{"Effects":[{"EffectType":"LeaguePointsModifier","LeaguePointModifier":{"Multiplier":1.5,"Actions":["WinMatch"]}}]}}]}}}""";
        SampleLeague.Join();
        // Comes after Join, which initializes the social services itself. The event runs from 0 to
        // 9,999,999,999 in Unix seconds, so it is active whatever today's date is. Its 1.5 times
        // the 30 points of WinMatch makes 45.
        ServiceLocator.Social.LiveOps.Init(new InitSocialResult { RawResponse = Json.ReadObject(weekend)! }, ServiceLocator.Time);
    });

    public static void TableOfTheFirst() => Open(() => SampleLeague.Join("Champion", place: 0));

    /// <summary>
    /// Row 28 of 0 to 29 is the last but one, among the five that are demoted.
    /// </summary>
    public static void TableOfTheLast() => Open(() => SampleLeague.Join("Pro1", place: 28));

    /// <summary>
    /// Place 0 with no members gives a table without rows, unlike place -1, which gives no table.
    /// </summary>
    public static void Empty() => Open(() => SampleLeague.Join("Beginner1", place: 0, members: 0));

    /// <summary>The gallery has no league service, so the dialog first shows that it is loading, then an error.</summary>
    public static void LoadingAndFailed() => Open(() => SampleLeague.Join("Beginner1", place: -1));

    public static void RunningBooster() => Open(() =>
    {
        SampleLeague.Join();
        ActivateLeagueBoosterCommand.Create(didW2e: false, forceFree: true, 0, 2).Enqueue().WrapErrors();
    });

    /// <summary>After a match, the player climbs from rank 16 to 12.</summary>
    public static void Climb()
    {
        MakeExperienced();
        SampleLeague.Join();
        SampleGame.OpenLobby();
        // The player is in row 11 with 1250 - 440 = 810 cups. Before the 160 cups of the match
        // they had 650, the score of row 15, hence the climb from rank 16 to 12.
        LeagueClimbPanel.Display(ServiceLocator.UI.SceneCanvas, ServiceLocator.Leagues.Service!.LeagueLeaderboard!, 160, 20, null).WrapErrors();
    }

    /// <summary>The cups are among the rewards of a won match.</summary>
    public static Task MatchEnd()
    {
        MakeExperienced();
        SampleLeague.Join();
        return MatchEndScenes.Won();
    }

    /// <summary>The league's button in the feature bar. Avatars have the frames of their leagues.</summary>
    public static async Task Home()
    {
        MakeExperienced();
        SampleLeague.Join();
        SetFlagCommand.Create(GameLeagueManager.PointsUpdatedFlag, 1).Enqueue().WrapErrors();
        SampleGame.AddFeatureBar();
        SampleGame.OpenLobby();
        await Touch.Wait(0.5);
    }

    /// <summary>
    /// Join adds profiles 1000 to 1039, so 1004 is in the cache. The lookup stays inside the lambda
    /// because it must run after Join.
    /// </summary>
    public static void Profile() => Over(() => PlayerDetailsDialog.Display(ServiceLocator.Social.Profiles.GetCachedProfile(1004)!));

    public static void ReminderOfTheFirst() => Remind(0);

    /// <summary>
    /// In Rookie2 the first ten are promoted, so row 14 is five rows below the last of them.
    /// </summary>
    public static void ReminderOfRising() => Remind(14);

    public static void Ladder() => Over(() => LeagueDivisionsDialog.Display());

    /// <summary>The avatar frames of all leagues.</summary>
    public static async Task Frames()
    {
        Ladder();
        await Touch.Wait(1);
        await Touch.Play("FramesTab, 1");
    }

    public static void WaysToEarn() => Over(() => LeagueActionsDialog.Display());

    public static void Boosters() => Over(() => LeagueBoosterDialog.Display("gallery"));

    public static void BoostersWhileOneRuns() => Over(() =>
    {
        // Runs before the dialog is created, so that the dialog finds a booster already active.
        ActivateLeagueBoosterCommand.Create(didW2e: false, forceFree: true, 0, 2).Enqueue().WrapErrors();
        return LeagueBoosterDialog.Display("gallery");
    });

    public static void Tutorial() => Over(() => LeagueTutorialDialog.Display());

    /// <summary>
    /// Place 2 is below 10, so this result comes with a prize, which ResultChest relies on.
    /// </summary>
    public static void ResultPromoted() => Over(() => LeagueRewardsDialog.Display(SampleLeague.Result("Rookie3", "Pro1", 2), false));

    public static void ResultStay() => Over(() => LeagueRewardsDialog.Display(SampleLeague.Result("Rookie2", "Rookie2", 14), false));

    public static void ResultDemoted() => Over(() => LeagueRewardsDialog.Display(SampleLeague.Result("Pro1", "Rookie3", 27), false));

    public static async Task ResultTable()
    {
        // Returns before the dialog has been closed, so the wait below gives it time to appear
        // before its button is pressed.
        ResultPromoted();
        await Touch.Wait(1);
        await Touch.Play("IntroButton, 1.2");
    }

    public static async Task ResultChest()
    {
        await ResultTable();
        await Touch.Play("TableButton, 1");
    }

    /// <summary>With an offer from a partner beside the prize.</summary>
    public static async Task ResultOffer()
    {
        // Must come first, as the offer has to be available when the rewards dialog opens.
        ExpectOffers(3);
        await ResultChest();
        await Touch.Wait(5);
    }

    /// <param name="variant">3 for a sample offer that needs no service, 0 for none.</param>
    public static void ExpectOffers(int variant)
    {
        // The player's experiments must already exist here. The override is set after the empty
        // configuration has been received, so that the variant chosen by the scene is the last one
        // written.
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string>());
        GameState.Player.ExperimentOverrides[ExperimentNames.MegaRewardsV2] = variant;
        ET.Get(KnownETs.FeatureMegaRewards)!.Components.Feature = new();
        ServiceLocator.MegaRewards.Init(Json.ReadObject("""{"Placements":{"League":{"PlacementID":"league"}}}"""));
    }

    public static async Task ResultNextLeague()
    {
        // Place 14 earns no prize, so there is no chest between the table and the next league.
        Over(() => LeagueRewardsDialog.Display(SampleLeague.Result("Rookie3", "Pro1", 14), false));
        await Touch.Wait(1);
        await Touch.Play("IntroButton, 1.2, TableButton, 2");
    }

    private static void Remind(int place)
    {
        MakeExperienced();
        SampleLeague.Join(place: place);
        var leagues = ServiceLocator.Leagues;
        SampleGame.OverLobby(() =>
        {
            // Choose can return null, and the scene would then throw, so use only places that call
            // for a reminder.
            var (members, state) = LeagueReminderDialog.Choose(leagues.Service!.LeagueLeaderboard!, leagues.CurrentTier!)!.Value;
            LeagueReminderDialog.Display(members, state, leagues.CurrentTier!).WrapErrors();
        });
    }

    /// <summary>
    /// The dialog is opened by a delegate so that its arguments are evaluated after Join. Its task
    /// is not awaited; scenes that press buttons must wait first.
    /// </summary>
    private static void Over(Func<Task> open)
    {
        MakeExperienced();
        SampleLeague.Join();
        SampleGame.OverLobby(() => open().WrapErrors());
    }

    /// <summary>
    /// The join runs before the lobby opens, because the button's handler needs the league to be
    /// there.
    /// </summary>
    private static void Open(Action join)
    {
        MakeExperienced();
        join();
        SampleGame.OpenLobby().OnLeaguesButtonClicked("gallery");
    }

    private static void MakeExperienced()
    {
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 4;
        ServiceLocator.LTO.Init();
    }
}
