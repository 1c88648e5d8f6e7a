namespace Studio.Game;

/// <summary>Parameters of <see cref="AlbumEventIntroDialog"/>.</summary>
public sealed class AlbumEventIntroDialogParams : BaseDialogParams<bool>
{
    public AlbumEventIntroDialogParams()
    {
        Result = true;
    }

    public required AlbumEventComponent AlbumEventComponent { get; init; }

    /// <summary>The rewards for starting the album.</summary>
    public IReadOnlyList<Grant> Present { get; set; } = [];
}
