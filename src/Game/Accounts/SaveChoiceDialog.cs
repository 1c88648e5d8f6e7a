namespace Studio.Game;

/// <summary>Lets players choose a save after playing on two devices that weren't in sync.</summary>
public sealed class SaveChoiceDialog : BaseDialog<SaveChoiceDialogParams>
{
    public SaveChoiceCard Here = null!;
    public SaveChoiceCard Elsewhere = null!;

    /// <summary>Returns true for this device's save and false for the other one, or null if the game has restarted in the meantime.</summary>
    public static Task<bool?> Display(Player here, Player elsewhere) => new SaveChoiceDialogParams { Here = here, Elsewhere = elsewhere }.Open();

    /// <summary>The back key does nothing, because the game can't start without a save.</summary>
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
