using Studio.Engine;

namespace Studio.Game;

/// <summary>References to the fixed objects of the game's root scene.</summary>
public sealed class SceneBindings : Component
{
    private const string Layout = "UI/SceneElements/GameScene";

    public UIBindings UI = null!;
    public MiscBindings Misc = null!;

    /// <summary>The bindings of the running game, or null before its scene has been created.</summary>
    public static SceneBindings? Instance => GameApp.Current.Services.Get<SceneBindings>().Live();

    /// <summary>Creates the scene's fixed objects. Called at the start and after each restart.</summary>
    public static SceneBindings Create() => EngineApp.Current.Layouts.Create<SceneBindings>(Layout);

    protected override void Awake() => GameApp.CurrentOrNull?.Services.Set(this);
}
