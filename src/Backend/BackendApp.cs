using Microsoft.Extensions.FileProviders;
using Microsoft.Extensions.Logging.Console;

namespace Studio.Backend;

/// <summary>
/// All services that games use, in one program. It can run alone or inside another program. Settings are read from the command line, the environment
/// or appsettings.json, as usual in ASP.NET Core.
/// </summary>
public static class BackendApp
{
    /// <summary>
    /// Starts the services for the games on this machine, on a free port that only this machine can reach. They store all data in
    /// <paramref name="dataFolder"/>, and serve the published content from <paramref name="contentFolder"/>.
    /// </summary>
    /// <param name="settings">Additional settings, in the form of command line arguments.</param>
    /// <param name="time">The services' clock. The default is this machine's clock.</param>
    public static async Task<RunningBackend> Start(
        string dataFolder, string? contentFolder = null, IEnumerable<string>? settings = null, TimeProvider? time = null)
    {
        string[] content = contentFolder is null ? [] : ["--ContentFolder=" + contentFolder];
        var app = Create(
            ["--urls=http://127.0.0.1:0", "--DataFolder=" + dataFolder, "--Logging:LogLevel:Default=Warning",
                $"--{Database.InMemoryIfNeeded}=true", "--AnalyticsMegabytes=100", .. content, .. settings ?? []],
            time ?? TimeProvider.System,
            isInside: true);
        var services = Task.Run(() => LoadServices(app.Services));
        try
        {
            await app.StartAsync().ConfigureAwait(false);
            var running = new RunningBackend(app);
            _ = WarmUp(running.Address, services);
            return running;
        }
        catch
        {
            // Waits until the services no longer write to the folder, before the caller gets the exception.
            await Task.WhenAny(services).ConfigureAwait(false);
            await app.DisposeAsync().ConfigureAwait(false);
            throw;
        }
    }

    public static WebApplication Create(params string[] args) => Create(args, TimeProvider.System);

    /// <summary>Creates the services with the given clock.</summary>
    /// <param name="isInside">True if the services run inside another program, which stops them.</param>
    public static WebApplication Create(string[] args, TimeProvider time, bool isInside = false)
    {
        // The settings are in the program's own folder, not in the current one.
        var builder = WebApplication.CreateSlimBuilder(new WebApplicationOptions { Args = args, ContentRootPath = AppContext.BaseDirectory });
        SettingsCheck.Read(builder.Configuration);
        builder.WebHost.UseKestrelHttpsConfiguration();
        builder.WebHost.ConfigureKestrel(kestrel => kestrel.ConfigureHttpsDefaults(https => Certificate.Use(https, kestrel.ApplicationServices)));
        ConnectionRoom.Use(builder);
        if (isInside)
        {
            builder.Services.AddSingleton<IHostLifetime, InnerLifetime>();
        }

        // This logger would write the addresses of all requests. Those of sockets and files contain keys, which anyone who reads the log could use.
        builder.Logging.AddFilter<ConsoleLoggerProvider>("Microsoft.AspNetCore.Hosting.Diagnostics", LogLevel.Warning);

        // The caller already reports in one line why the services couldn't start.
        WebApplication? app = null;
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting.Internal.Host", level => level >= LogLevel.Warning && app?.Lifetime.ApplicationStarted.IsCancellationRequested == true);
        builder.Services
            .AddSingleton(new ServiceTime(time))
            .AddSingleton<TimeProvider>(services => services.GetRequiredService<ServiceTime>())
            .AddSingleton<DataFolder>()
            .AddSingleton<Certificate>()
            .AddSingleton<Database>()
            .AddSingleton<Vault>()
            .AddPlayerData<Sessions>()
            .AddPlayerData<CommandService>()
            .AddSingleton<PublicAddress>()
            .AddSingleton<TransferRoom>()
            .AddSingleton<PlayerTurns>()
            .AddSingleton<DiscoveryService>()
            .AddSingleton<Accounts>()
            .AddSingleton<Passwords>()
            .AddSingleton<SignInLimits>()
            .AddSingleton<PasswordResets>()
            .AddHostedService(services => services.GetRequiredService<PasswordResets>())
            .AddSingleton<IdentityService>()
            .AddSingleton<StorageService>()
            .AddSingleton<TakeOvers>()
            .AddSingleton<SignedUrls>()
            .AddSingleton<FileLimits>()
            .AddPlayerData<Blobs>()
            .AddPlayerData<PromoCodeClaims>()
            .AddSingleton<PromoCodeService>()
            .AddSingleton<Bots>()
            .AddPlayerData<Profiles>()
            .AddPlayerData<Newcomers>()
            .AddSingleton(services => SocialSettings.Read(services.GetRequiredService<IConfiguration>()))
            .AddSingleton<GivenNames>()
            .AddSingleton<WordFilter>()
            .AddPlayerData<FirstAnswers>()
            .AddSingleton<PlayerActions>()
            .AddSingleton<ISocialActions>(services => services.GetRequiredService<PlayerActions>())
            .AddSingleton<MatchStore>()
            .AddPlayerData<MatchKeeper>()
            .AddSingleton<MatchView>()
            .AddSingleton<TablePasses>()
            .AddSingleton<MatchActions>()
            .AddSingleton<ISocialActions>(services => services.GetRequiredService<MatchActions>())
            .AddSingleton<SocialService>()
            .AddSingleton<RoomPasses>()
            .AddSingleton<Pushes>()
            .AddPlayerData<PresenceInterests>()
            .AddPlayerData<Follows>()
            .AddPlayerData<NetworkUsers>()
            .AddPlayerData<InstallAttributions>()
            .AddPlayerData<Devices>()
            .AddSingleton<NotificationTexts>()
            .AddPlayerData<NightNotices>()
            .AddSingleton<DeveloperRights>()
            .AddSingleton<PlayLimits>()
            .AddSingleton<PlayedRecords>()
            .AddSingleton<GreatTurns>()
            .AddPlayerData<Leaderboards>()
            .AddSingleton<ISocialActions, LeaderboardActions>()
            .AddHostedService<LeaderboardBots>()
            .AddSingleton<ISocketService, MatchNews>()
            .AddSingleton<Notifications>()
            .AddSingleton<ISocialActions, NotificationActions>()
            .AddHostedService(services => services.GetRequiredService<Notifications>())
            .AddSingleton<MachineSleep>()
            .AddHostedService<MatchClock>()
            .AddHostedService<Clearing>()
            .AddHostedService<Removals>()
            .AddSingleton<ISocketService, PresenceService>()
            .AddSingleton<ChatRooms>()
            .AddPlayerData<ChatHistory>()
            .AddSingleton<ISocketService, ChatService>()
            .AddSingleton(services => TeamSettings.Read(services.GetRequiredService<IConfiguration>()))
            .AddPlayerData<Teams>()
            .AddSingleton<TeamView>()
            .AddSingleton<Acquaintances>()
            .AddSingleton<TeamNews>()
            .AddSingleton<TeamBots>()
            .AddHostedService<TeamClock>()
            .AddSingleton<GrantSigner>()
            .AddSingleton<ISocialActions, TeamActions>()
            .AddSingleton(services => LeagueSettings.Read(services.GetRequiredService<IConfiguration>()))
            .AddSingleton<LeagueBots>()
            .AddPlayerData<Leagues>()
            .AddSingleton<ISocialActions, LeagueActions>()
            .AddSingleton<EventCalendar>()
            .AddSingleton<EventBots>()
            .AddPlayerData<Events>()
            .AddSingleton<ISocialActions, EventActions>()
            .AddSingleton<LiveOpsCalendar>()
            .AddPlayerData<ShareLinks>()
            .AddSingleton<LinkService>()
            .AddSingleton<LinkPages>()
            .AddSingleton<InvitePage>()
            .AddSingleton(services => RewardedSettings.Read(services.GetRequiredService<IConfiguration>()))
            .AddPlayerData<RewardedUsers>()
            .AddSingleton<RewardedView>()
            .AddSingleton<IGiftCardPartner, NoGiftCards>()
            .AddSingleton<OfferReports>()
            .AddSingleton<RewardedService>()
            .AddSingleton<SocketEndpoint>()
            .AddPlayerData<Reports>()
            .AddSingleton<ReportLimits>()
            .AddPlayerData<AnalyticsStore>()
            .AddSingleton<AnalyticsEndpoint>();
        app = builder.Build();
        PublicAddress.UseKnownProxies(app);
        app.RefuseBadRequests();
        TransferRoom.Use(app);
        app.MapCommands();
        app.MapDiscovery();
        app.MapService<IdentityService>("/Identity");
        app.MapService<StorageService>("/Storage");
        app.MapService<PromoCodeService>("/PromoCodes");
        app.MapService<LinkService>("/Links", isSigned: true);
        app.MapService<RewardedService>("/Rewarded", isSigned: true);
        OfferReports.Map(app);
        app.MapService<SocialService>("/Social", isSigned: true);
        app.MapService<SocialService>("/SocialCompressed", isSigned: true);
        SocketEndpoint.Map(app);
        InvitePage.Map(app);
        PasswordPage.Map(app);
        ServicesId.Map(app);
        app.MapBlobs();
        app.MapReports();
        AnalyticsEndpoint.Map(app);
        ServeContent(app);
        return app;
    }

    /// <summary>
    /// Loads what the first requests need while the game itself is still starting, so that it doesn't have to wait for them. Errors are ignored here,
    /// since they occur again when the game sends its requests.
    /// </summary>
    private static async Task WarmUp(string address, Task services)
    {
        using var client = new HttpClient();
        using var answer = await client.GetAsync(address + "/Discover").ConfigureAwait(false);
        await services.ConfigureAwait(false);
    }

    internal static void LoadServices(IServiceProvider services)
    {
        services.GetRequiredService<IdentityService>();
        services.GetRequiredService<StorageService>();
        services.GetRequiredService<SocialService>();
        services.GetRequiredService<LinkPages>();
        services.GetRequiredService<RewardedService>();
    }

    /// <summary>Serves the published content. Throws if there is none, since no game could start without it.</summary>
    private static void ServeContent(WebApplication app)
    {
        string folder = ServiceData.ContentFolder(app.Configuration);
        if (!File.Exists(ServiceData.ContentVersion(folder)))
        {
            throw new DirectoryNotFoundException($"There is no published content in {folder}. To use another folder, change the setting \"ContentFolder\"");
        }

        app.UseStaticFiles(new StaticFileOptions { FileProvider = new PhysicalFileProvider(folder), ServeUnknownFileTypes = true });
    }

    private static IServiceCollection AddPlayerData<T>(this IServiceCollection services) where T : class, IPlayerData =>
        services.AddSingleton<T>().AddSingleton<IPlayerData>(provider => provider.GetRequiredService<T>());
}
