namespace Studio.Game;

/// <summary>Asks for the dialog that shows all worlds.</summary>
public sealed class DecorationGalleryDialogParams : BaseDialogParams<bool>
{
    public DecorationGalleryDialogParams()
    {
        Result = true;
    }
}
