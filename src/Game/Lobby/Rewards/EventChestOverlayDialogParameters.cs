namespace Studio.Game;

/// <summary>Asks for the chest that a place in an event has brought.</summary>
public sealed class EventChestOverlayDialogParameters : BaseDialogParams<bool>
{
    public EventChestOverlayDialogParameters()
    {
        AssetName = "UI/Dialogs/" + nameof(EventChestOverlayDialog);
        Result = true;
    }

    public required string ChestType { get; init; }

    public required List<Grant> Grants { get; init; }

    /// <summary>1 is the first.</summary>
    public required int Rank { get; init; }

    /// <summary>"daily_leaderboard", "weekly_leaderboard", "high_score", "total_score" or "ranking_challenge".</summary>
    public required string EventType { get; init; }
}
