/*
 * Starts the desktop game and turns each failure into exit code 1 with a message. The options
 * choose the data folder, and `OneInstance` then claims it or passes the link to the game that
 * holds it, which ends this process with 0. Otherwise services, window, engine and game are built
 * in that order, and `engine.Run` keeps control until the player quits.
 */
using Studio.Desktop;
using Studio.Engine;
using Studio.Game;

if (args is ["--help" or "-h" or "/?", ..])
{
    Console.WriteLine(StartOptions.Help);
    if (OperatingSystem.IsWindows())
    {
        // On Windows, the game has no console.
        MessageWindow.Show("Zomper", StartOptions.Help, isError: false);
    }

    return 0;
}

try
{
    // Must precede `Parse`, which may already request the id of a server through `HttpClient`.
    HttpClient.DefaultProxy = new DirectLoopback(HttpClient.DefaultProxy);
    var options = StartOptions.Parse(args);
    if (options.IsLinkAlone && OneInstance.CallAny(options.Link))
    {
        return 0;
    }

    using var instance = OneInstance.Take(options.DataFolder, options.Link);
    if (instance is null)
    {
        return 0;
    }

    options.Remember();

    // The preparations and the services start in the background while the window opens.
    MainGame.Prepare();
    // Disposal runs in reverse: the game and engine go first, then the services, and the folder's
    // lock last, so the next start can't use the files too early.
    await using var services = new LocalServices(options);
    using var host = new SdlHost(new WindowSettings("Zomper") { IconPath = AssetFolder.Default.Find("icons/die", ".webp") });
    using var engine = new EngineApp(host);
    using var game = new GameApp(engine, options.DataFolder);
    engine.Layouts.Types.Add(typeof(MainGame).Assembly);
    services.Serve(game);
    Follow(options.Link);
    // Later links arrive on any thread, so they are posted to the engine's. An empty link only
    // raises the window.
    instance.Answer(link => engine.Context.Post(
        _ =>
        {
            host.BringToFront();
            Follow(link);
        },
        null));
    engine.Quitting += instance.StopListening;
    MainGame.Open();
    if (engine.Layouts.Problems is [var problem, ..])
    {
        throw new InvalidDataException(problem.ToString());
    }

    if (engine.Fonts.Find("Nunito_900Black") is null)
    {
        throw new FileNotFoundException("The fonts are missing.");
    }

    if (game.ReadText("Localization/System") is null)
    {
        throw new FileNotFoundException("The texts are missing.");
    }

    // The registered command passes only a link, which would open the default folder instead of
    // this one.
    if (!options.HasOwnFolder)
    {
        _ = Task.Run(LinkHandler.Register);
    }

    engine.Run();
    game.FinishSaving();
    return 0;

    void Follow(string link)
    {
        if (link.Length > 0)
        {
            game.Services.Own<AppLinks>().Open(link);
        }
    }
}
catch (Exception e) when (e is NoDisplayException or UnansweredException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
catch (Exception e) when (e is AlreadyOpenException or WrongOptionException)
{
    Console.Error.WriteLine(e.Message);
    MessageWindow.Show("Zomper can't start", e.Message);
    return 1;
}
catch (Exception e) when (e is UnauthorizedAccessException or (IOException and not (FileNotFoundException or DirectoryNotFoundException)))
{
    // Missing files are excluded above, so the exceptions for absent fonts or texts reach the last
    // handler, which advises reinstalling.
    Console.Error.WriteLine(e);
    MessageWindow.Show(
        "Zomper can't start", $"Another program may be using one of the game's files, such as a virus scanner. Wait a moment, then start the game again.\n\n{e.Message}");
    return 1;
}
catch (Exception e)
{
    Console.Error.WriteLine(e);
    MessageWindow.Show("Zomper can't start", $"Some of the game's files are missing or damaged. Installing it again helps.\n\n{e.GetBaseException().Message}");
    return 1;
}
