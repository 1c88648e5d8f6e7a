using Studio.Game;

namespace Studio.Gallery;

/// <summary>Shows a frame that the game's dialogs stand in.</summary>
public sealed class SampleDialog : BaseDialog<SampleDialogParams>
{
    private void OnTake()
    {
        Parameters.Result = true;
        Close();
    }
}
