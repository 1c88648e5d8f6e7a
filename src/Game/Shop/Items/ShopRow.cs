namespace Studio.Game;

/// <summary>A row of the shop that sells nothing: the title above a shelf, or the way to promotion codes.</summary>
public sealed class ShopRow(string layout, string text) : ListCellData
{
    public string Layout => layout;

    public string Text => text;
}
