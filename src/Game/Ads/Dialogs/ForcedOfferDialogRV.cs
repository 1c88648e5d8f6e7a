/*
 * Pays out the offer's gems after a watched video: the click handler waits for the video, enqueues
 * the grant, closes with a true result and then celebrates.
 */
namespace Studio.Game;

/// <summary>Offers gems for watching a video, in place of an automatically shown offer for money.</summary>
public sealed class ForcedOfferDialogRV : BaseDialog<ForcedOfferDialogParams>
{
    private const string Source = "forced_offer_rv";

    public TextLabel GemsRvRewardLabel = null!;

    private int Reward => Parameters.ForcedOffer.RvGemsReward;

    protected override void Show()
    {
        GemsRvRewardLabel.Text = "x" + StringUtils.FormatNumber(Reward);
    }

    private async Task OnWatchRvClick()
    {
        // If the video wasn't watched, nothing is granted and the dialog stays open.
        if (!await SpawnRewardedVideo.WatchAny(Source))
        {
            return;
        }

        // The celebration shows what the command reports as given, so the grant must finish first.
        var given = (await GrantResourceCommand.Create(KnownETs.Gems, Reward, Source, null).Enqueue()).Given;
        Parameters.Result = true;
        Close();
        await IAPCelebrationDialog.Display(given, isSystemDialog: false);
    }
}
