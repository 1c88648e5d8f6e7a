namespace Studio.Game;

/// <summary>The way to all free gifts in the feature bar: to their page, or while there is only one kind to that.</summary>
public sealed class GiftsHUDButton : FeatureBarButton
{
    /// <summary>Knows them; it is not seen here.</summary>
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
