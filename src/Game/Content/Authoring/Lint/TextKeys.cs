/*
 * Walks the authored records, picks out the fields that hold a text key, and reports those whose
 * key is missing from their sheet. FindKeys pairs fields with sheets: a LocalizationKey record
 * names its own sheet, while other records are matched against two tables by "Type.field". Check
 * then reads the value, turns names into keys and looks them up in the given texts.
 */
namespace Studio.Game;

/// <summary>Checks that all texts used by templates exist in English.</summary>
public sealed class TextKeys : ContentRule
{
    /// <summary>Fields that contain a text key without a sheet, and the sheet in which the game looks them up.</summary>
    private static readonly Dictionary<string, LocalizationSheet> _sheets = new()
    {
        ["HardBotOffer.gem_discount_loc"] = LocalizationSheet.Shop,
        ["IAPLocKeys.title"] = LocalizationSheet.Shop,
        ["IAPLocKeys.description"] = LocalizationSheet.Shop,
        ["LimitedTimeOfferComponent.title_key"] = LocalizationSheet.IaplocalizationSheet,
        ["LimitedTimeOfferComponent.details_key"] = LocalizationSheet.IaplocalizationSheet,
        ["LimitedTimeOfferComponent.discount_key"] = LocalizationSheet.IaplocalizationSheet,
        ["UXScriptActionShowConfirmPopup.title_loc"] = LocalizationSheet.Ftue,
        ["UXScriptActionShowConfirmPopup.body_loc"] = LocalizationSheet.Ftue,
        ["UXScriptActionShowConfirmPopup.button_loc"] = LocalizationSheet.Ftue,
        ["UXScriptActionShowConfirmPopup.cancel_button_loc"] = LocalizationSheet.Ftue,
    };

    /// <summary>Fields that contain an English name, which is translated by <see cref="Loc.Named"/>.</summary>
    private static readonly HashSet<string> _names = ["AlbumCardComponent.name", "AlbumEventSubcategory.name", "Character.name"];

    /// <summary>
    /// Holds the part before the dot, so "IAPLocKeys.title" gives "IAPLocKeys". FindKeys uses it to
    /// skip other record types without building a string for each of their fields. Static fields
    /// are initialized from top to bottom, so this one must stay below _sheets and _names.
    /// </summary>
    private static readonly HashSet<string> _records = [.. _sheets.Keys.Concat(_names).Select(field => field.Split('.')[0])];

    /// <summary>
    /// A Character.name of "Bob" is looked up as "name_Bob", other values as they are. Empty values
    /// are skipped, so a field without text isn't a problem here.
    /// </summary>
    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts) =>
        from item in content.Objects
        from record in item.Objects
        from text in FindKeys(record)
        let value = record.Data.SafeGetString(text.Field)
        let key = IsName(record, text.Field) ? "name_" + value : value
        where value.Length > 0 && !texts.Has(text.Sheet, key)
        select content.Problem(
            item.Template.EntityTemplateId, nameof(TextKeys), $"The sheet {text.Sheet} has no text {LocalizationManager.FormatKey(key)}", record.Path.Append(text.Field));

    /// <summary>
    /// The fields of _names have no entry in _sheets, so the lookup falls back to the General sheet
    /// for them. A LocalizationKey record without a sheet gets the same default.
    /// </summary>
    private static IEnumerable<(string Sheet, string Field)> FindKeys(AuthoredObject record) =>
        record.Type == LocalizationKey.Descriptor ? [(record.Data.SafeGetString("sheet", nameof(LocalizationSheet.General)), "key")]
        : !_records.Contains(record.Type.Name) ? []
        : record.Data.Keys.Where(field => IsName(record, field) || _sheets.ContainsKey($"{record.Type.Name}.{field}"))
            .Select(field => (_sheets.GetValueOrDefault($"{record.Type.Name}.{field}", LocalizationSheet.General).ToString(), field));

    private static bool IsName(AuthoredObject record, string field) => _names.Contains($"{record.Type.Name}.{field}");
}
