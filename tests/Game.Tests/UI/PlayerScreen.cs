/*
 * Extends ScreenGame with the services, template library and simulated player that widgets need.
 * The constructor sets all of this up in one call inside the game, after which Make creates a
 * widget and Run advances the screen and the simulation together. Access to widgets or the player
 * goes through Do, as everything here does.
 */
using Studio.Engine;

namespace Studio.Game.Tests;

/// <summary>A screen with a player behind it, who has some gems and knows a few templates.</summary>
internal sealed class PlayerScreen : IDisposable
{
    public const int Gems = KnownETs.Coins;

    private readonly ScreenGame _screen = new();

    /// <summary>
    /// The order matters: the services and the library with the gem template are in place before
    /// the simulation creates the player from them. Templates passed by the test come on top of the
    /// gems.
    /// </summary>
    public PlayerScreen(params (string Name, EntityTemplate Template)[] templates) => _screen.Game.Do(() =>
    {
        Environment.Load("version=1.2.999");
        ServiceLocator.Time = new TimeManager();
        ServiceLocator.Analytics = new AnalyticsManager();
        ServiceLocator.Sound = new SoundManager();
        TestLibrary.Load([Resource("e_gems", Gems, 100), .. templates]);
        var simulation = new LocalSimulationManager();
        ServiceLocator.SimulationManager = simulation;
        // Blocks until the player exists, because a constructor cannot await. The version is the
        // same one that Environment loads above.
        GameState.Player = simulation.Init(1, "1.2.999", new TestCloud().Connect("1.2.999")).GetAwaiter().GetResult().PlayerState!;
        GameState.Player.AssertResourceInitialValue(GameState.Player.GetEntityTemplateById(Gems));
    });

    public IEnumerable<string> Errors => _screen.Errors;

    /// <summary>
    /// Makes a wallet resource that starts with the given amount and is capped at a million. The
    /// result can be passed straight to the constructor.
    /// </summary>
    public static (string, EntityTemplate) Resource(string name, int etid, int amount = 0) => (name, new EntityTemplate
    {
        EntityTemplateId = etid,
        Components = new ComponentSet
        {
            Resource = new ResourceComponent { Storage = ResourceStoragelocation.WalletStorageLocation, MaxValue = 1_000_000, InitialValues = { new InitialValue { Value = amount } } },
            Asset = new AssetComponent { Icon = new AssetRef { Path = "icons/gem" } },
        },
    });

    /// <summary>A widget in the middle of the screen.</summary>
    public T Make<T>(string? layout = null) where T : Component
    {
        // Without a layout name, the type's name is used: Make<ResourceWidget>() loads
        // UI/Widgets/ResourceWidget.
        var widget = _screen.Game.Do(() => _screen.Engine.Layouts.Create<T>("UI/Widgets/" + (layout ?? typeof(T).Name), _screen.UI.SceneCanvas));
        // Stops at a faulty layout here, before it can cause a confusing failure later in the
        // test.
        Assert.Empty(_screen.Engine.Layouts.Problems);
        return widget;
    }

    /// <summary>Lets so many seconds pass, and the player's commands with them.</summary>
    public void Run(double seconds)
    {
        // The small margin absorbs rounding: twenty additions of 0.05 may end just below 1, which
        // would otherwise cause a 21st step.
        for (double passed = 0; passed < seconds - 1e-6; passed += 0.05)
        {
            _screen.Run(0.05);
            // Updating after each short step, not once at the end, lets commands take effect while
            // the time is still running.
            _screen.Game.Do(ServiceLocator.SimulationManager.Update);
        }
    }

    public T Do<T>(Func<T> action) => _screen.Game.Do(action);

    public void Do(Action action) => _screen.Game.Do(action);

    public void Dispose() => _screen.Dispose();
}
