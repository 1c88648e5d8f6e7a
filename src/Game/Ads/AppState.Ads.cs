namespace Studio.Game;

public sealed partial class AppState
{
    /// <summary>How many adverts were shown in this run, so that each one is another.</summary>
    public int AdvertsShown { get; set; }
}
