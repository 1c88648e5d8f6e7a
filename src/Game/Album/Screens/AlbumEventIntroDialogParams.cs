namespace Studio.Game;

/// <summary>Asks to introduce an album.</summary>
public sealed class AlbumEventIntroDialogParams : BaseDialogParams<bool>
{
    public AlbumEventIntroDialogParams()
    {
        Result = true;
    }

    public required AlbumEventComponent AlbumEventComponent { get; init; }

    /// <summary>What the player was given for the start.</summary>
    public IReadOnlyList<Grant> Present { get; set; } = [];
}
