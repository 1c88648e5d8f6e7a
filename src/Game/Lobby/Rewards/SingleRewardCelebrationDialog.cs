using Studio.Engine;

namespace Studio.Game;

/// <summary>Celebrates a single reward, which then flies into its purse.</summary>
public sealed class SingleRewardCelebrationDialog : BaseDialog<SingleRewardCelebrationDialogParams>
{
    public TextLabel MessageText = null!;
    public ShopBundleSingleItem RewardItem = null!;

    /// <summary>Falling gems, shown if the reward is gems.</summary>
    public Particles Gems = null!;

    /// <summary>Completes when the player closes the dialog. The reward must have been granted already.</summary>
    public static Task<bool> Display(Grant grant, string message, bool isSystemDialog) =>
        new SingleRewardCelebrationDialogParams { Grant = grant, Message = message, IsSystemDialog = isSystemDialog, Flight = new([grant]) }.Open();

    /// <inheritdoc cref="Display(Grant, string, bool)"/>
    public static Task<bool> Display(int resourceEtid, int amount, string message, bool isSystemDialog) =>
        Display(Grant.OfResource(resourceEtid, amount), message, isSystemDialog);

    protected override void Show()
    {
        RewardItem.Load(Parameters.Grant);
        MessageText.Text = Parameters.Message;
        ServiceLocator.Sound.PlayClip("ChestOpen");
        if (Parameters.Grant.GrantSubjectId == KnownETs.Gems)
        {
            Gems.Play();
        }
    }

    protected override void BeforeClose() => Parameters.Flight.SendAll([RewardItem]).WrapErrors();
}
