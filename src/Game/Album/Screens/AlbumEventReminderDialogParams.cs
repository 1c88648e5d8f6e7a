/*
 * Hands the reminder dialog its album, which the creator must set, and starts with a Result of
 * true.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="AlbumEventReminderDialog"/>.</summary>
public sealed class AlbumEventReminderDialogParams : BaseDialogParams<bool>
{
    public AlbumEventReminderDialogParams()
    {
        Result = true;
    }

    public required AlbumEventComponent AlbumEventComponent { get; init; }
}
