namespace Studio.Game;

/// <summary>Somebody has played on two devices that didn't know of each other. The player chooses the record that goes on.</summary>
public sealed class SaveChoiceDialog : BaseDialog<SaveChoiceDialogParams>
{
    public SaveChoiceCard Here = null!;
    public SaveChoiceCard Elsewhere = null!;

    /// <summary>True for the record of this device; null when the game has gone meanwhile.</summary>
    public static Task<bool?> Display(Player here, Player elsewhere) => new SaveChoiceDialogParams { Here = here, Elsewhere = elsewhere }.Open();

    /// <summary>The back key does nothing: the game can't begin without a record.</summary>
    public override void OnEscapePressed() { }

    protected override void Show()
    {
        Here.Show(Parameters.Here);
        Elsewhere.Show(Parameters.Elsewhere);
        Choose(Parameters.Here.LastPlayedOn >= Parameters.Elsewhere.LastPlayedOn);
    }

    private void OnHereClicked() => Choose(isHere: true);

    private void OnElsewhereClicked() => Choose(isHere: false);

    private void Choose(bool isHere)
    {
        Here.SetChosen(isHere);
        Elsewhere.SetChosen(!isHere);
    }

    private void OnPlayClicked()
    {
        Parameters.Result = Here.IsChosen;
        Close();
    }
}
