using Studio.Engine;

namespace Studio.Gallery;

public static class SampleScenes
{
    public static SceneObject? Lobby() => EngineApp.Current.Layouts.Create("UI/Sample/Lobby");
}
