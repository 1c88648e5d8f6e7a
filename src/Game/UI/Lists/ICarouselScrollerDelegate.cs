namespace Studio.Game;

/// <summary>Tells a carousel what it shows.</summary>
public interface ICarouselScrollerDelegate
{
    int GetItemCount();

    /// <summary>An item from <see cref="CarouselScroller.RecycleOrCreateItem"/>, filled with the data of an index.</summary>
    CarouselScrollerItem GetItem(CarouselScroller scroller, int dataIndex);
}
