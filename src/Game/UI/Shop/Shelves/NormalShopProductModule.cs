using Engine.Core;
using Engine.UI;
using Game.App;
using Game.UI.Framework;
using Rules.Tables;

namespace Game.UI.Shop;

/// <summary>The shelves of the general shop: one for packages, one for all else.</summary>
public sealed class NormalShopProductModule : MonoUIModule
{
    const int NORMALPRODUCTMAXCOUNT = 30, PACKAGEPRODUCTMAXCOUNT = 10;
    const string NormalRow = "UI/Lobby/ScrollItem/List(ShopItem)";
    const string PackageRow = "UI/Lobby/ScrollItem/List(ShopItem_Package)";

    [Content] ScrollView m_NormalShopScrollRect, m_PackageShopScrollRect;
    [Content] Grid m_productGrid;
    [Content] float m_cardHeight = 290;

    readonly List<NormalShopItem> m_normalProductList = [], m_packageProductList = [];

    public void OnEnter(uint group)
    {
        OnEnter();
        InitProduct(group);
        m_NormalShopScrollRect.Content.AnchoredPosition = default;
        m_PackageShopScrollRect.Content.AnchoredPosition = default;
    }

    /// <summary>First the products with an odd order, then the others.</summary>
    public void InitProduct(uint group)
    {
        var odd = Tables.ShopProduct.GetShopProductGroupContext(group, odd: true);
        var even = Tables.ShopProduct.GetShopProductGroupContext(group, odd: false);
        List<ShopProductInfo> products = [.. odd, .. even];
        var arePackages = odd.Exists(product => product.m_eShopProductType == ShopProductType.PACKAGE);
        var normal = products.Take(arePackages ? 0 : NORMALPRODUCTMAXCOUNT);
        var packages = products.Take(arePackages ? PACKAGEPRODUCTMAXCOUNT : 0);
        Fill(m_NormalShopScrollRect, m_normalProductList, NormalRow, [.. normal]);
        Fill(m_PackageShopScrollRect, m_packageProductList, PackageRow, [.. packages]);

        // A single row has the room of two.
        var isSingleRow = products.Count <= m_productGrid.Columns;
        var height = isSingleRow ? m_cardHeight * 2 + m_productGrid.Gap : m_cardHeight;
        m_productGrid.Cell = m_productGrid.Cell with { Y = height };
    }

    /// <summary>Rows are made when they are needed first.</summary>
    static void Fill(ScrollView shelf, List<NormalShopItem> rows, string template, List<ShopProductInfo> products)
    {
        shelf.Show(products.Count > 0);
        while (rows.Count < products.Count
            && VezAssetBundleManager.Instantiate(template, shelf.Content)?.Get<NormalShopItem>() is { } made)
            rows.Add(made);
        foreach (var (index, row) in rows.Index())
        {
            row.Show(index < products.Count);
            if (index < products.Count)
                row.SetInfo(products[index]);
        }
    }
}
