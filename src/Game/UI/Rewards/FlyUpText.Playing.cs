namespace Studio.Game;

public sealed partial class FlyUpText
{
    private static readonly Logger _log = Logger.For<FlyUpText>();

    /// <summary>Shows one banner after the other, one for each grant.</summary>
    /// <param name="grants">The grants to show; null for none.</param>
    /// <param name="delay">Milliseconds before each banner.</param>
    /// <param name="system">Whether to show the banners above all dialogs.</param>
    public static async Task Play(IEnumerable<Grant>? grants, int delay, bool system)
    {
        foreach (var grant in grants ?? [])
        {
            await Play(grant, delay, system);
        }
    }

    public static Task Play(Grant grant, int delay, bool system)
    {
        if (grant.GrantType == GrantType.ResourceGrant && ServiceLocator.GlobalEntityTemplateManager.GetEntityTemplateById(grant.GrantSubjectId) is { } resource)
        {
            return Play(resource, grant.GrantAmount, delay, system);
        }

        _log.Error($"Unhandled grant type: {grant.GrantType}");
        return Task.CompletedTask;
    }

    public static Task Play(int resourceEtid, int amount, int delay, bool system) =>
        GameState.Player.GetEntityTemplateById(resourceEtid) is { } resource ? Play(resource, amount, delay, system) : Task.CompletedTask;

    public static async Task Play(EntityTemplate resource, int amount, int delay, bool system)
    {
        if (await Create("UI/Widgets/ResourceFlyup", delay, system) is { } banner)
        {
            await banner.Begin(resource, amount);
        }
    }

    public static async Task PlayGeneric(string text, int delay, bool system)
    {
        if (await Create("UI/Widgets/GenericFlyUp", delay, system) is { } banner)
        {
            await banner.BeginGeneric(text);
        }
    }

    /// <summary>Returns null if the game has restarted in the meantime.</summary>
    private static async Task<FlyUpText?> Create(string asset, int delay, bool system)
    {
        var ui = ServiceLocator.UI;
        if (delay > 0)
        {
            await GameApp.Current.Waits.Milliseconds(delay);
        }

        var banner = await ServiceLocator.AssetManager.CreateAsset<FlyUpText>(asset) ?? throw new InvalidOperationException($"There is no {asset}");
        if (!ui.HasScreen)
        {
            banner.SceneObject.Destroy();
            return null;
        }

        UIUtils.SetParent(banner.SceneObject, system ? ui.SystemCanvas : ui.DialogCanvas, setOffsets: true);
        // Hidden until the icon is loaded.
        banner.CurrencyDisplayGroup.Alpha = 0;
        return banner;
    }
}
