namespace Studio.Game;

/// <summary>Asks whether the player really wants to leave a duel, and lose a life by it.</summary>
public sealed class DuelJourneyConceedMatchDialog : BaseDialog<DuelJourneyConceedMatchParams>
{
    public DuelJourneyHearts Hearts = null!;

    /// <param name="eventId">The journey of the duel.</param>
    /// <returns>True when the player leaves.</returns>
    public static Task<bool> Display(long eventId) => new DuelJourneyConceedMatchParams { EventId = eventId }.Open();

    protected override void Show()
    {
        var state = DuelJourneyManager.GetState(Parameters.EventId, null);
        Hearts.Show(state.LivesLeft, state.LivesTotal, inDanger: true);
    }

    private void OnLeaveClicked()
    {
        Parameters.Result = true;
        Close();
    }
}
