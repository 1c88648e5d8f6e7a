namespace Studio.Game;

public sealed partial class AppState
{
    public ProductInitializationResults? ProductConfiguration { get; set; }
}
