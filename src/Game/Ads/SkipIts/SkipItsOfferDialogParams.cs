namespace Studio.Game;

/// <summary>Asks for the special pack of Skip-Its.</summary>
public sealed class SkipItsOfferDialogParams : BaseDialogParams<bool>
{
    public SkipItsOfferDialogParams()
    {
        IsSystemDialog = true;
    }
}
