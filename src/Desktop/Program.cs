using Studio.Desktop;
using Studio.Engine;
using Studio.Game;

var options = StartOptions.Parse(args);
using var instance = OneInstance.Take(options.DataFolder);
if (instance is null)
{
    return 0;
}

try
{
    // The services start while the window opens.
    await using var services = new LocalServices(options);
    using var host = new SdlHost(new WindowSettings("Zomper") { IconPath = AssetFolder.Default.Find("icons/die", ".webp") });
    using var engine = new EngineApp(host);
    using var game = new GameApp(engine, options.DataFolder);
    engine.Layouts.Types.Add(typeof(MainGame).Assembly);
    services.Serve(game);
    instance.Called += () => engine.Context.Post(_ => host.BringToFront(), null);
    MainGame.Open();
    engine.Run();
    game.FinishSaving();
    return 0;
}
catch (NoDisplayException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
