using Studio.Engine;
using Studio.Game;

namespace Studio.Gallery;

/// <summary>The overlays that are shown above the table before and between turns.</summary>
public static class MatchSequenceScenes
{
    /// <summary>The enlarged rules.</summary>
    public static async Task Rules()
    {
        await MatchScenes.Rolled();
        await Touch.Wait(0.3);
        await Touch.Click("Rules");
    }

    public static Task Intro() => MatchScenes.Open(PlayerTurnStatus.Intro);

    public static Task LookingForOpponent() => MatchScenes.Open(PlayerTurnStatus.Intro, simulateLookingForOpponent: true);

    /// <summary>Both avatars have the frames of their leagues.</summary>
    public static Task LeagueFrames() => OpenWithFrames(simulateLookingForOpponent: false);

    public static Task LookingForOpponentWithFrame() => OpenWithFrames(simulateLookingForOpponent: true);

    private static async Task OpenWithFrames(bool simulateLookingForOpponent)
    {
        SampleLeague.Join();
        GameState.Player.PlayerStats = new() { GamesPlayed = 20 };
        string id = (await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "", 0, 1003, "", "", 0, "classic"))!;
        await MatchScenes.OpenTable(id, simulateLookingForOpponent);
    }

    /// <summary>An opponent who is known to be strong.</summary>
    public static async Task HardOpponent()
    {
        string id = (await ServiceLocator.Zomper.CreateLocalMatch(LocalMatchType.Bot, "", KnownETs.VeryHardBotDifficulty, -1, "fox", "Mia", 0, "classic"))!;
        await MatchScenes.OpenTable(id);
    }

    /// <summary>Dice decide who starts.</summary>
    public static Task TurnOrder()
    {
        GameState.Player.InitializeExperiments();
        GameState.Player.Experiments!.ReceivePellomarConfig(new Dictionary<string, string> { [ExperimentNames.TurnOrder] = "1" });
        return MatchScenes.Open(PlayerTurnStatus.Intro);
    }

    /// <summary>The player has finished their turn.</summary>
    public static async Task Waiting()
    {
        var screen = await MatchScenes.Open(PlayerTurnStatus.Intro);
        screen.MatchIntroSequence.CleanUp();
        screen.MatchIntroSequence.ResetUI();
        await screen.PlayerWaitingSequence.ShowAsync(GameState.Player.LocalMatches.Keys.Single());
    }

    public static async Task TimesUp()
    {
        var screen = await MatchScenes.Open(PlayerTurnStatus.StartTurn);
        await screen.TimesUpSequence.ShowAsync();
    }

    /// <summary>The time for the turn has been extended.</summary>
    public static async Task MoreTime()
    {
        await MatchScenes.Open(PlayerTurnStatus.StartTurn);
        EngineApp.Current.Layouts.Create<TurnExtendPowerUpSequence>("UI/MatchScreen/TurnExtendPowerUpSequence", ServiceLocator.UI.SceneCanvas).Show(30, null);
        await Touch.Wait(0.3);
    }

    /// <summary>The rounds of a word match.</summary>
    public static void Rounds()
    {
        for (int round = 1; round <= 4; round++)
        {
            var row = EngineApp.Current.Layouts.Create<RoundListItem>("UI/MatchScreen/RoundListItem", ServiceLocator.UI.SceneCanvas);
            row.Transform.AnchoredPosition = new(0, 500 - (round * 150));
            row.Setup(thisRound: 3, rowsRound: round);
            if (round < 4)
            {
                row.SetPlayerScore(400 * round, 5 * round);
            }

            if (round < 3)
            {
                row.SetOpponentScore(500, 8);
            }
            else if (round == 3)
            {
                row.SetOpponentPlaying();
            }
        }
    }

    /// <summary>The player waits while the opponent takes their time.</summary>
    public static async Task TurnOver()
    {
        var screen = await MatchScenes.Open(PlayerTurnStatus.RoundOver);
        screen.PlayerWaitingSequence.CleanUp();
        screen.PlayerWaitingSequence.ResetUI();
        screen.TurnOverSequence.Show(GameState.Player.LocalMatches.Keys.Single(), _ => { });
    }

    /// <summary>The opponent's dice drop into the rack, one after the other.</summary>
    public static async Task OpponentsTurn()
    {
        await MatchScenes.Open(PlayerTurnStatus.RoundOver, prepare: _ => MatchScenes.AddRounds("Mia", [1], [4, 4, 4], [1, 5]));
        await Touch.Wait(2.6);
    }

    public static async Task OpponentsBust()
    {
        var screen = await MatchScenes.Open(PlayerTurnStatus.Intro);
        screen.MatchIntroSequence.CleanUp();
        screen.MatchIntroSequence.ResetUI();
        await screen.ZomperPanel.Play(Loc.alize("zomper_opponent", "name", "Mia"));
    }

    /// <summary>The player has just banked the missing points.</summary>
    public static async Task GoalReached()
    {
        var screen = await MatchScenes.Open(PlayerTurnStatus.StartTurn);
        screen.FeedbackOverlay.Label.Text = Loc.alize("match_feedback_goal");
        screen.FeedbackOverlay.SceneObject.SetActive(true);
    }

    /// <summary>The player has reached the goal first, so the opponent has one last turn.</summary>
    public static async Task LastTurn()
    {
        var screen = await MatchScenes.Open(PlayerTurnStatus.StartTurn);
        screen.FeedbackOverlay.Label.Text = Loc.alize("match_last_turn", "name", StringUtils.KeepTogether("Maximiliane-Alexandra"));
        screen.FeedbackOverlay.SceneObject.SetActive(true);
    }

    /// <summary>The opponent has left during the player's turn.</summary>
    public static async Task OpponentGone()
    {
        var screen = await MatchScenes.Open(PlayerTurnStatus.StartTurn);
        screen.MessageLabel.SafeSetText(Loc.alize("match_desc_opponent_timed_out", "name", "Maximiliane-Alexandra"));
        screen.AboveTrayMessage.Alpha = 1;
    }
}
