using Studio.Engine;
using Studio.Game;

try
{
    using var host = new SdlHost(new WindowSettings("Zomper") { IconPath = AssetFolder.Default.Find("icons/die", ".webp") });
    using var app = new EngineApp(host);
    app.Layouts.Types.Add(typeof(SampleLobby).Assembly);
    app.Layouts.Create("UI/Sample/Lobby");
    _ = app.WarmUp("UI/Sample/Dialog", "UI/Sample/List", "UI/Sample/Offer", "UI/Sample/Reward", "UI/Sample/FullScreen");
    app.Run();
    return 0;
}
catch (NoDisplayException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
