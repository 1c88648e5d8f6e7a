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

    /// <summary>1 is the first; 0 where each player plays alone.</summary>
    public required int Rank { get; init; }

    /// <summary>"daily_leaderboard", "weekly_leaderboard", "high_score", "total_score", "ranking_challenge" or the name of an event of the week.</summary>
    public required string EventType { get; init; }

    /// <summary>What players call the event; empty where they have just read it.</summary>
    public string EventName { get; init; } = "";
}
