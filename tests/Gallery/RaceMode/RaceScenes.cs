using Google.Protobuf.WellKnownTypes;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The race, from its introduction to the last prize.</summary>
public static class RaceScenes
{
    private static readonly (string Name, string Icon)[] _rivals =
        [("Captain Bartholomew the Third", "panda"), ("Mia", "fox"), ("Maximiliane-Alexandra", "unicorn"), ("Grandma Rolls", "owl")];

    public static Task Help() => Open(_ => RaceModeTutorialDialog.Display());

    public static Task FirstRound() => Open(_ => RaceModeStartDialog.Display());

    public static Task LastRound() => Open(_ => RaceModeStartDialog.Display(), tier: 4);

    public static Task Lost() => Open(_ => RaceModeStartDialog.Display(), tier: 2, score: 1, hours: 13);

    public static Task Prize() => Open(_ => RaceModeRewardDialog.Display(), tier: 4);

    /// <summary>All balloons are on the ground, with the players' names.</summary>
    public static Task TakingOff() => Open(_ => RaceModeDialog.Display(starting: true), tier: 3, hours: 0.01, seconds: 0.4);

    public static Task Racing() => Open(_ => RaceModeDialog.Display(starting: false), tier: 3, score: 3, hours: 8);

    public static Task Behind() => Open(_ => RaceModeDialog.Display(starting: false), tier: 4, score: 0, hours: 17.9);

    public static Task Won() => Open(_ => RaceModeDialog.Display(starting: false), tier: 3, score: 5, hours: 9);

    /// <summary>The prize has been claimed, and the next round is offered.</summary>
    public static async Task Claimed()
    {
        await Won();
        await Touch.Click("ClaimButton");
        await Touch.Wait(2.5);
    }

    /// <summary>The fastest rival reaches the goal while the dialog is open.</summary>
    public static async Task LostWhileLooking()
    {
        await Racing();
        GameState.Player.RaceModeState.StartedAt.Seconds -= 9 * 3600;
        GameState.Player.RaceModeState.EndsAt.Seconds -= 9 * 3600;
        await Touch.Wait(2);
    }

    /// <summary>A round without rivals, because no bots were known when it started.</summary>
    public static Task Alone() => Open(
        _ =>
        {
            GameState.Player.RaceModeState.BotIds.Clear();
            return RaceModeDialog.Display(starting: false);
        },
        tier: 1,
        score: 1,
        hours: 12);

    public static Task CardBefore() => Card(0, 0, -1);

    public static Task CardRacing() => Card(3, 2, 8);

    public static Task CardWon() => Card(3, 5, 6);

    public static Task CardLost() => Card(3, 2, 17);

    /// <summary>The race's button in the feature bar, which has space for it while the divisions are locked.</summary>
    public static async Task Button()
    {
        Enter(3, 2, 8);
        ET.Get(KnownETs.FeatureZomperSeasons)!.Components.Feature = ET.Get(KnownETs.FeatureDailyChallenge)!.Components.Feature;
        SampleGame.AddFeatureBar();
        SampleGame.OpenLobby();
        await Touch.Wait(1);
    }

    public static Task AfterAWonMatch() => EndMatch(won: true, score: 2);

    public static Task AfterALostMatch() => EndMatch(won: false, score: 2);

    /// <summary>The last win, which earns the prize.</summary>
    public static Task AfterTheLastMatch() => EndMatch(won: true, score: 4);

    private static async Task Open(Func<RaceModeState, Task> show, int tier = 0, int score = 0, double hours = -1, double seconds = 2.5)
    {
        var race = Enter(tier, score, hours);
        SampleGame.OverLobby(() => show(race).WrapErrors());
        await Touch.Wait(seconds);
    }

    private static async Task Card(int tier, int score, double hours)
    {
        Enter(tier, score, hours);
        await SampleGame.OpenCard(RaceModeFeature.Card);
    }

    private static async Task EndMatch(bool won, int score)
    {
        Enter(3, score, 5);
        GameState.Player.RaceModeState.PrevScore = score - 1;
        await (won ? MatchEndScenes.Won() : MatchEndScenes.Lost());
        await Touch.Click("CollectButton");
        await Touch.Wait(4);
    }

    /// <param name="tier">The index of the tier, starting at 0.</param>
    /// <param name="score">The player's wins in the round.</param>
    /// <param name="hours">Hours since the start of the round; negative for a round that hasn't started.</param>
    private static RaceModeState Enter(int tier, int score, double hours)
    {
        SampleGame.SignIn();
        (GameState.Player.PlayerStats ??= new()).GamesPlayed = 50;
        var now = GameTime.Now;
        var race = GameState.Player.RaceModeState = new() { TierIndex = tier, Score = score, PrevScore = score };
        for (int i = 0; i < _rivals.Length; i++)
        {
            ServiceLocator.Social.Profiles.Add(new PlayerProfile { PlayerId = 1003 + (i * 11), ScreenName = _rivals[i].Name, AvatarUrl = "Avatar:" + _rivals[i].Icon });
        }

        if (hours >= 0)
        {
            race.BotIds.AddRange(Enumerable.Range(0, _rivals.Length).Select(i => 1003L + (i * 11)));
            race.StartedAt = Timestamp.FromDateTime(now.AddHours(-hours));
            race.EndsAt = Timestamp.FromDateTime(now.AddHours(19 - hours));
        }

        return race;
    }
}
