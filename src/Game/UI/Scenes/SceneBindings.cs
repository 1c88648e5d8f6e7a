using Studio.Engine;

namespace Studio.Game;

/// <summary>The fixed objects of the game's one scene, for everybody who needs them.</summary>
public sealed class SceneBindings : Component
{
    private const string Layout = "UI/SceneElements/GameScene";

    public UIBindings UI = null!;
    public MiscBindings Misc = null!;

    /// <summary>The bindings of the running game; null until its scene is there.</summary>
    public static SceneBindings? Instance => GameApp.Current.Services.Get<SceneBindings>().Live();

    /// <summary>Makes the scene's fixed objects. The game does so once, and again after a restart.</summary>
    public static SceneBindings Create() => EngineApp.Current.Layouts.Create<SceneBindings>(Layout);

    protected override void Awake() => GameApp.CurrentOrNull?.Services.Set(this);
}
