using Studio.Engine;

namespace Studio.Gallery;

/// <summary>The sample lobby, and each dialog frame with something in it.</summary>
public static class SampleScenes
{
    public static SceneObject? Lobby() => Create("Lobby");

    public static SceneObject? SmallFrame() => OverLobby("Dialog");

    public static SceneObject? ListFrame() => OverLobby("List");

    public static SceneObject? OfferFrame() => OverLobby("Offer");

    public static SceneObject? RewardFrame() => OverLobby("Reward");

    public static SceneObject? FullScreenFrame() => OverLobby("FullScreen");

    private static SceneObject? OverLobby(string name)
    {
        Lobby();
        return Create(name);
    }

    private static SceneObject? Create(string name) => EngineApp.Current.Layouts.Create("UI/Sample/" + name);
}
