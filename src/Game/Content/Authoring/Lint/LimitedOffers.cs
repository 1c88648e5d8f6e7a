/*
 * Joins two independent queries over the limited-time offers, one for layouts and one for the
 * closing weekday, so an offer can be reported by both.
 */
namespace Studio.Game;

/// <summary>
/// Checks that limited-time offers have layouts for their dialog, button and shop item, and that the weekday on which they end is valid.
/// </summary>
public sealed class LimitedOffers : ContentRule
{
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) => CheckLooks(content).Concat(CheckDays(content));

    /// <summary>
    /// An omitted day is accepted. Names are compared exactly: "Monday" passes, but "monday" and
    /// "Mon" are reported.
    /// </summary>
    private IEnumerable<ContentProblem> CheckDays(AuthoredContent content) =>
        from template in content.Templates
        let day = template.Components.Lto?.EndTimeDayOfWeek ?? ""
        where day.Length > 0 && !Enum.GetNames<DayOfWeek>().Contains(day)
        select Problem(content, template, $"{day} is not one of {string.Join(", ", Enum.GetNames<DayOfWeek>())}", "components", "lto", "end_time_day_of_week");

    /// <summary>
    /// An offer without a presentation is treated as having an empty one, so it gets three
    /// problems, one for each layout. The shop item is also reported if its layout exists but its
    /// height is 0 or less.
    /// </summary>
    private IEnumerable<ContentProblem> CheckLooks(AuthoredContent content) =>
        from template in content.Templates
        let offer = template.Components.Lto
        where offer is not null
        let look = offer.Presentation ?? new()
        from layout in new[] { ("dialog_path", look.DialogPath), ("hud_path", look.HudPath), ("shop_item_path", look.ShopItemPath) }
        where layout.Item2.Length == 0 || !HasLayout(layout.Item2) || (layout.Item1 == "shop_item_path" && look.ShopItemHeight <= 0)
        select Problem(content, template, $"The presentation needs an existing layout in {layout.Item1}{(layout.Item1 == "shop_item_path" ? ", and a shop_item_height" : "")}", "components", "lto");
}
