using Studio.Desktop;
using Studio.Engine;

try
{
    using var host = new SdlHost(new WindowSettings("Zomper") { IconPath = AssetFolder.Default.Find("icons/die", ".webp") });
    using var app = new EngineApp(host);
    var button = new SceneObject("Button");
    button.Transform.SizeDelta = new System.Numerics.Vector2(816, 184);
    button.AddComponent<PressableBox>();
    app.Run();
    return 0;
}
catch (NoDisplayException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
