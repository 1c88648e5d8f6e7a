/*
 * Shows the balance of one resource and lets the developer change it. The buttons all lead to
 * SetResourceValue, which sends an admin command with the final balance and then refreshes the
 * row. Resources that regenerate also show a countdown.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The row of a resource.</summary>
public sealed class InventoryDebugItem : ListCellItem
{
    public TextLabel ResourceLabel = null!;
    public TextLabel RegenerateLabel = null!;
    public SceneObject RegenerateContainer = null!;

    private bool _regenerates;

    private InventoryDebugItemData Resource => (InventoryDebugItemData)Data!;

    private int Balance => GameState.Player.GetResourceValue(Resource.ResourceEtid, GameTime.Now, includeExpiring: true);

    public override void OnNewDataReceived()
    {
        // Stored once per data change, so that Refresh and Update need not search the tags each
        // time.
        _regenerates = Resource.ResourceEt.Tags.Contains(EntityTag.RegeneratingResource);
        RegenerateContainer.SetActive(_regenerates);
        Refresh();
    }

    public override void Refresh()
    {
        ResourceLabel.Text = $"{GameState.Player.EntityTemplateManager.GetEntityTemplateName(Resource.ResourceEtid)}: {Balance}";
        RegenerateLabel.Text = _regenerates ? $"Next in: {ServiceLocator.RegeneratingResourceManager.GetSecondsUntilNextResource(Resource.ResourceEtid)}" : "";
    }

    /// <param name="value">The new balance, or the amount to add.</param>
    public async Task SetResourceValue(int value, bool add)
    {
        // Remembers the data before the wait, because the row can be destroyed or given another
        // resource before the command finishes.
        var resource = Resource;
        // The command takes an absolute balance, so a relative change is converted first: -10 at a
        // balance of 25 sends 15.
        await AdminCommand.SetResource(resource.ResourceEtid, add ? value + Balance : value).Enqueue();
        if (!IsDestroyed && ReferenceEquals(Data, resource))
        {
            Refresh();
        }
    }

    /// <summary>
    /// Keeps the countdown current. Other rows are left alone, as their text changes only with new
    /// data or a command.
    /// </summary>
    protected override void Update()
    {
        if (_regenerates && Data is not null)
        {
            Refresh();
        }
    }

    private Task OnClearClicked() => SetResourceValue(0, add: false);

    private Task OnMinus1Clicked() => SetResourceValue(-1, add: true);

    private Task OnMinus10Clicked() => SetResourceValue(-10, add: true);

    private Task OnMinus100Clicked() => SetResourceValue(-100, add: true);

    private Task OnPlus1Clicked() => SetResourceValue(1, add: true);

    private Task OnPlus10Clicked() => SetResourceValue(10, add: true);

    private Task OnPlus100Clicked() => SetResourceValue(100, add: true);

    /// <summary>
    /// Unlike the plus and minus buttons, the entered number replaces the balance.
    /// </summary>
    private async Task OnSetClicked()
    {
        if (await NumberEntry.Ask<int>() is { } value)
        {
            await SetResourceValue(value, add: false);
        }
    }
}
