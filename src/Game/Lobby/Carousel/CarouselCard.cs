using Studio.Engine;

namespace Studio.Game;

/// <summary>How one kind of card looks.</summary>
public sealed class CarouselCard : ITemplateRecord
{
    public CarouselItemType Type;

    public CarouselScrollerItem Template = null!;
}
