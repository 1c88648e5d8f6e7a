namespace Studio.Game;

/// <summary>
/// Checks that each product has a unique id in each store. Without one it couldn't be bought there, and products with the same id would be confused.
/// </summary>
public sealed class StoreProducts : ContentRule
{
    private static readonly string[] _platforms = ["Android", "IPhonePlayer"];

    public override IEnumerable<ContentProblem> Check(AuthoredContent content, ContentTexts texts)
    {
        var products = content.Templates.Where(template => template.Components.Iap is not null).ToList();
        foreach (string platform in _platforms)
        {
            var owners = new Dictionary<string, string>();
            foreach (var product in products)
            {
                string name = content.Library.IdToName[product.EntityTemplateId];
                string binding = product.Components.Iap.NativeBindings.GetValueOrDefault(platform, "");
                if (binding.Length == 0)
                {
                    yield return Problem(content, product, $"native_bindings has no product id for {platform}", "components", "iap");
                }
                else if (!owners.TryAdd(binding, name))
                {
                    yield return Problem(
                        content, product, $"{owners[binding]} already uses the product id {binding}", "components", "iap", "native_bindings", platform);
                }
            }
        }
    }
}
