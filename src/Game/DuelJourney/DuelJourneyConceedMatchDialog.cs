namespace Studio.Game;

/// <summary>Asks for confirmation before the player leaves a duel, which costs a life.</summary>
public sealed class DuelJourneyConceedMatchDialog : BaseDialog<DuelJourneyConceedMatchParams>
{
    public DuelJourneyHearts Hearts = null!;

    /// <param name="eventId">The journey that the duel belongs to.</param>
    /// <returns>True if the player leaves.</returns>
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
