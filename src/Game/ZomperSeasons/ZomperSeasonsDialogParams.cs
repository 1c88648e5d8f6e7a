namespace Studio.Game;

/// <summary>Parameters of the dialogs about the end of a season.</summary>
public sealed class ZomperSeasonsDialogParams : BaseDialogParams<bool>
{
    public ZomperSeasonsDialogParams(string dialog)
    {
        AssetName = "UI/ZomperSeasons/" + dialog;
        Result = true;
    }

    public ZomperSeasonsOutcome Outcome { get; init; }

    /// <summary>The division that the dialog is about.</summary>
    public int Division { get; init; }
}
