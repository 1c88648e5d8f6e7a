namespace Studio.Game;

/// <summary>A row of the shop that isn't an item: the title of a shelf, or a button such as the one for promotion codes.</summary>
public sealed class ShopRow(string layout, string text) : ListCellData
{
    public string Layout => layout;

    public string Text => text;
}
