/*
 * Shows a price as a formatted amount and an icon. A resource requirement is resolved to its
 * template and passed to the other SetCurrency overload, which also keeps both values for callers
 * to read.
 */
using Studio.Engine;

namespace Studio.Game;

/// <summary>The price on a button: a resource's icon and amount.</summary>
public sealed class CurrencyButton : Component
{
    private static readonly Logger _log = Logger.For<CurrencyButton>();

    public TextLabel CurrencyLabel = null!;
    public RectTransform IconContainer = null!;

    public int AmountRequired { get; private set; }

    public EntityTemplate? EntityTemplate { get; private set; }

    public void SetCurrency(Requirement requirement)
    {
        if (requirement.RequirementType == RequirementType.ResourceRequirement)
        {
            SetCurrency(GameState.Player.GetEntityTemplateById(requirement.CheckSubjectId), requirement.CheckAmount);
        }
        else
        {
            // Only logs, so the button keeps the price it showed before.
            _log.Error($"Unhandled requirement type {requirement.RequirementType}");
        }
    }

    public void SetCurrency(EntityTemplate? template, int required)
    {
        (EntityTemplate, AmountRequired) = (template, required);
        CurrencyLabel.Text = StringUtils.FormatNumber(required);
        // Not awaited, so the amount can appear before the icon. A null template passes a null
        // asset.
        ServiceLocator.UI.SetIcon(IconContainer, template?.Components?.Asset).WrapErrors();
    }
}
