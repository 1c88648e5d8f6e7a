using Studio.Game;

namespace Studio.Gallery;

/// <summary>Shows one of the frames that the game's dialogs use.</summary>
public sealed class SampleDialog : BaseDialog<SampleDialogParams>
{
    private void OnTake()
    {
        Parameters.Result = true;
        Close();
    }
}
