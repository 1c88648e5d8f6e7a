namespace Studio.Game;

/// <summary>Provides the items of a carousel.</summary>
public interface ICarouselScrollerDelegate
{
    int GetItemCount();

    /// <summary>Returns an item from <see cref="CarouselScroller.RecycleOrCreateItem"/>, filled with the data at an index.</summary>
    CarouselScrollerItem GetItem(CarouselScroller scroller, int dataIndex);
}
