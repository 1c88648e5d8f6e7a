namespace Studio.Game;

/// <summary>Asks to remind the player of an album.</summary>
public sealed class AlbumEventReminderDialogParams : BaseDialogParams<bool>
{
    public AlbumEventReminderDialogParams()
    {
        Result = true;
    }

    public required AlbumEventComponent AlbumEventComponent { get; init; }
}
