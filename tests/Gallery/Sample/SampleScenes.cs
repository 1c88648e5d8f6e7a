/*
 * Opens a SampleDialog above the lobby for each frame. The name given to Open is that of a layout
 * in UI/Sample, so renaming a layout means changing it here too.
 */
namespace Studio.Gallery;

/// <summary>Every dialog frame with sample content.</summary>
public static class SampleScenes
{
    public static void SmallFrame() => Open("Dialog");

    public static void ListFrame() => Open("List");

    public static void OfferFrame() => Open("Offer");

    public static void RewardFrame() => Open("Reward");

    public static void FullScreenFrame() => Open("FullScreen");

    public static void GameFrame() => Open("Game");

    public static void SheetFrame() => Open("Sheet");

    private static void Open(string name) => SampleGame.OverLobby(() => new SampleDialogParams(name).Open());
}
