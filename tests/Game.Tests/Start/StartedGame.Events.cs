using Studio.Engine;
using Studio.Gallery;

namespace Studio.Game.Tests;

/// <summary>Methods for events that have their own matches.</summary>
internal sealed partial class StartedGame
{
    /// <summary>Makes bots score about this many points per turn, whatever the player does.</summary>
    public void ChooseBots(IEnumerable<int> difficultyEtids, int strength) => Do(() =>
    {
        foreach (int etid in difficultyEtids)
        {
            var difficulty = ET.Get(etid)!.Components.BotDifficulty;
            foreach (var band in difficulty.WinningBotScoreTuning.Concat(difficulty.LosingBotScoreTuning))
            {
                (band.ScoreOffsetStart[0], band.ScoreOffsetStart[1], band.ScoreOffsetEnd[0], band.ScoreOffsetEnd[1]) = (-9000, -9000, -9000, -9000);
                (band.MinTurnScore[0], band.MinTurnScore[1]) = (strength, strength + 100);
            }
        }
    });

    /// <summary>Opens the screen of an event with its card on the home screen.</summary>
    public void OpenEvent<TView>(CarouselItemType type, Func<SceneObject> findCard) where TView : ScreenView
    {
        ShowCard(type);
        OpenEvent<TView>(findCard);
    }

    /// <summary>Scrolls to a card on the home screen, even if another tab of the lobby is open, as after the end of a league season.</summary>
    public void ShowCard(CarouselItemType type)
    {
        Tap("HomeTabButton");
        Run(1.5);
        TurnCardsTo(type);
        Run(0.5);
    }

    /// <summary>Opens the screen of an event with a visible card.</summary>
    public void OpenEvent<TView>(Func<SceneObject> findCard) where TView : ScreenView
    {
        Run(0.5);
        Tap(findCard());
        WaitUntil(() => Shown is TView, 20, $"The {typeof(TView).Name} does not open");
        Run(0.6);
        if (Top is RankingChallengeIntroDialog)
        {
            Tap("GotItButton");
            Run(0.6);
        }
    }

    /// <summary>Submits turns of the player in the ranking challenge's match.</summary>
    public void SubmitRankingTurns(int turns, int points)
    {
        Do(async () =>
        {
            for (int i = 0; i < turns; i++)
            {
                await MatchLocalSubmitTurnCommand.Create(RankingChallengeManager.MatchId, points, botSubmit: false, []).Enqueue();
            }
        }).WrapErrors();
        Run(1);
    }

    /// <summary>Finishes the ranking challenge's match on the table, and returns to the challenge.</summary>
    public void FinishRankingMatch(int turns, int points)
    {
        Leave();
        SubmitRankingTurns(turns, points);
        Tap("PlayButton");
        WaitUntil(() => Top is RankingChallengeFinishedDialog, 20, "The match has no end");
        Run(1);
        Tap("ContinueButton");

        // Close a new level or a card pack.
        for (int i = 0; i < 20 && View is not RankingChallengeView; i++)
        {
            Run(1);
            if (Top is not null)
            {
                PressBack();
            }
        }

        WaitUntil(() => Shown is RankingChallengeView, 20, "The match does not lead back");
        Run(0.6);
    }

    /// <summary>Returns to the home screen until an event's prize is shown, alone or together with others.</summary>
    public PaidPrize MeetPrize(Func<PaidPrize, bool> isMeant) =>
        PrizesOf(Meet([typeof(EventChestOverlayDialog), typeof(EventsOverDialog)], found => PrizesOf(found).Any(isMeant))).First(isMeant);

    /// <summary>Collects the rewards at the end of a play-offs match, which leads back to the bracket.</summary>
    public void FinishPlayOffsMatch()
    {
        WaitUntil(() => Screen is { MatchEndSequence.IsShowing: true }, 20, "The match has no end");
        Run(2);
        Tap("CollectButton");

        // Close a new level or a card pack.
        for (int i = 0; i < 30 && Shown is not PlayOffsBracketView; i++)
        {
            Run(0.5);
            if (Top is not null)
            {
                PressBack();
            }
        }

        Assert.IsType<PlayOffsBracketView>(Shown);
    }

    /// <summary>Finishes a score event's match on the table, and returns to the event.</summary>
    public void FinishScoreMatch(string id, int points)
    {
        Leave();
        Do(() => SampleGame.PlayTurns(id, points, 5200)).WrapErrors();
        Run(1);
        Tap("PlayButton");
        WaitUntil(() => Screen is { MatchEndSequence.IsShowing: true }, 20, "The match has no end");
        Run(4);
        Leave();
    }

    private static IReadOnlyList<PaidPrize> PrizesOf(BaseDialog dialog) =>
        dialog.BaseParameters is EventsOverDialogParameters all ? all.Ended : [((EventChestOverlayDialogParameters)dialog.BaseParameters).Prize];
}
