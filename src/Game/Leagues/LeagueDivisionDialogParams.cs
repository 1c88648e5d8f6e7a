namespace Studio.Game;

/// <summary>Asks for the ladder of the leagues.</summary>
public sealed class LeagueDivisionDialogParams : BaseDialogParams<bool>
{
    public LeagueDivisionDialogParams()
    {
        AssetName = "UI/Leagues/" + nameof(LeagueDivisionsDialog);
        Result = true;
    }
}
