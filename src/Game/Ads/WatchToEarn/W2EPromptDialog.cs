/*
 * Plays a sound and fills in the amount and icon of the grant on opening, then reports through its
 * result whether the player chose to watch.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows the gift of the balloon and offers a video for it.</summary>
public sealed class W2EPromptDialog : BaseDialog<W2EPromptDialogParams>
{
    public TextLabel QuantityLabel = null!;
    public RectTransform IconHolder = null!;

    public static Task<bool> Display(Grant grant) => new W2EPromptDialogParams { Grant = grant }.Open();

    protected override void Show()
    {
        ServiceLocator.Sound.PlayClip("DailyPuzzleCollect");
        QuantityLabel.Text = "x" + StringUtils.FormatNumber(Parameters.Grant.GrantAmount);
        ServiceLocator.UI.SetIcon(IconHolder, Parameters.Grant).WrapErrors();
    }

    private void OnWatchClicked()
    {
        // Set before closing, because GiftBalloon.Offer starts the video only if the result is
        // true.
        Parameters.Result = true;
        Close();
    }
}
