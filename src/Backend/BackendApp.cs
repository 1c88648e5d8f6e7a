namespace Studio.Backend;

/// <summary>
/// The services that games talk to, in one program. It can run alone or inside another program; the settings come from the
/// command line, the environment or appsettings.json, as ASP.NET Core reads them.
/// </summary>
public static class BackendApp
{
    public static WebApplication Create(params string[] args)
    {
        var builder = WebApplication.CreateSlimBuilder(args);
        builder.Services.AddSingleton<Database>();
        builder.Services.AddSingleton<Sessions>();
        builder.Services.AddSingleton<CommandService>();
        var app = builder.Build();
        app.MapCommands();
        return app;
    }
}
