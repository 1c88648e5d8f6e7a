namespace Studio.Game;

/// <summary>The feature bar's button for all free gifts. It opens their page, or the gift itself if there is only one.</summary>
public sealed class GiftsHUDButton : FeatureBarButton
{
    /// <summary>The list of the gifts. It isn't visible in the button.</summary>
    public GiftList Gifts = null!;

    public override int FeatureEtid => KnownETs.DailyBonusCards;

    public override bool HasNews => Gifts.Open.Exists(gift => gift.HasNews);

    public override bool IsNew => Gifts.Open.Exists(gift => gift.IsNew);

    protected override int BadgeCount => Gifts.Open.Sum(gift => gift.Count);

    public override bool CanShow() => Gifts.Open.Count > 0;

    public override void Render()
    {
        Gifts.Refresh();
        base.Render();
    }

    public override Task OnClicked() => Gifts.Open is [var only] ? only.OnTapped() : GiftsDialog.Display();
}
