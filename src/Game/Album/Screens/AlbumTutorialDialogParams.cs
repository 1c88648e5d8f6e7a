namespace Studio.Game;

/// <summary>Asks for the album's help.</summary>
public sealed class AlbumTutorialDialogParams : BaseDialogParams<bool>
{
    public AlbumTutorialDialogParams()
    {
        Result = true;
    }
}
