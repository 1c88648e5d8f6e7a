using System.Collections;

namespace Studio.Game;

/// <summary>A match of the duel journey. Afterwards, the player returns to the journey's screen.</summary>
public sealed class DuelJourneyMatch : MatchKind
{
    public override string Mode => DuelJourneyManager.MatchId;

    public override string LeagueActionKey => nameof(LocalMatchType.DuelJourney);

    public override bool HasBotWinRate => true;

    public override StatsAction? FinishedAction => StatsAction.duel_journey_game_finished;

    public override bool LeadsToLobby => false;

    /// <summary>Counted on the home screen, because the next journey may have started by the time the player sees the end of the match.</summary>
    public override bool IsCountedAtHome => true;

    internal override bool PlansBotByOutcome(Player player) =>
        base.PlansBotByOutcome(player) || player.GetExperimentVariant(ExperimentNames.DuelJourneyTweak, 0) >= 1;

    internal override async Task Begin(MatchVisit visit)
    {
        await ShowIntro(visit);
        await base.Begin(visit);
    }

    /// <summary>Asks for confirmation, because leaving loses the duel and a life.</summary>
    internal override async Task<bool> ConfirmLeaving(Match match)
    {
        if (!await DuelJourneyConceedMatchDialog.Display(match.LocalMatch!.EventId))
        {
            return false;
        }

        await ServiceLocator.Zomper.ConcedeMatch(match, isEarlyConcede: false, cancelled: false, timedout: false);
        return true;
    }

    internal override Task HandleMatchEnd(Match match, MatchEndSummary summary) => DuelJourneyMatchFinishedCommand.Create(
        match.LocalMatch!.EventId, summary.outcome == MatchEndSummary.Outcome.Won, summary.outcome == MatchEndSummary.Outcome.Draw).Enqueue();

    internal override IEnumerator ShowWaysOn(MatchEndSequence end)
    {
        yield return end.PutRewardsAway();
        var panel = end.Place<DuelJourneyEndPanel>("UI/DuelJourney/EndPanel");
        panel.Setup(end.Summary, end);
        yield return MatchEndSequence.Appear(panel.Group);
        panel.ShowLoss();
    }
}
