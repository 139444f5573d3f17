using SkiaSharp;
using Vandrel.Engine;
using Vandrel.Simulation;

namespace Vandrel.Game;

/// <summary>Why something can't be done, with a picture of what is missing.</summary>
public sealed class PanelCurrencyWarning : Popup
{
    public readonly GameButton buttonOk;
    public readonly Label messageBottom;
    readonly Missing picture;

    public PanelCurrencyWarning() : base((130, 520, 820, 800), 600)
    {
        popupRect.Add(picture = new Missing { area = At(340, 616, 400, 300) });
        popupRect.Add(messageBottom = new Label { area = At(190, 944, 700, 180), style = Styles.PanelBody.At(34), wrap = true });
        popupRect.Add(buttonOk = new GameButton { area = At(330, 1158, 420, 120) });
    }

    /// <param name="price">In gems, what the way out costs.</param>
    public void Show(string title, string message, string sprite, bool isCart, string price = "")
    {
        textHeader.text = title;
        messageBottom.text = message;
        (picture.sprite, picture.isCart, picture.price) = (sprite, isCart, price);
    }

    sealed class Missing : Element
    {
        public string sprite { get; set => Set(ref field, value); } = "";
        public bool isCart { get; set => Set(ref field, value); }
        public string price { get; set => Set(ref field, value); } = "";

        public override void Paint(SKCanvas canvas, SKRect box)
        {
            canvas.Glow(box.MidX, box.MidY, 250, Col.Purple.Fade(0.7f));
            if (isCart) canvas.Cart(box.MidX, box.MidY + 26, 1.05f, sprite);
            else if (price == "") Picture.Draw(canvas, sprite, Paints.Around(box.MidX, box.MidY, 260));
            else
            {
                Picture.Draw(canvas, sprite, Paints.Around(box.MidX, box.MidY - 30, 220));
                canvas.Price(Paints.Box(box.Left, box.Bottom - 46, box.Width, 84), price, "gem/gem", Styles.Title.At(60));
            }
        }
    }
}

/// <summary>Opens over whatever refused to happen, and leads back there or to a way out.</summary>
public sealed class CurrencyWarning : PopupScreen
{
    public enum PopupType { MYTHSTONES, NO_ARTIFACT_SLOTS, SCRAPS, EVOLVE, TOKENS, AEONS, GEMS, CANDIES, NO_MYTHICAL_ARTIFACT_SLOTS }

    /// <summary>The main button leads to a solution instead of back.</summary>
    public sealed record RedirectInfo(string buttonMessageKey, Action callback);

    readonly PanelCurrencyWarning panel;

    public CurrencyWarning(UiManager ui) : base(ui, UiState.CURRENCY_WARNING)
    {
        panel = Add(new PanelCurrencyWarning(), Layer.WARNING);
        panel.buttonCloseBg.onClick = panel.buttonClose.onClick = Close;
    }

    public static PopupType GetPopupTypeForCurrency(CurrencyType currency) => currency switch
    {
        CurrencyType.SCRAP => PopupType.SCRAPS,
        CurrencyType.MYTHSTONE => PopupType.MYTHSTONES,
        CurrencyType.GEM => PopupType.GEMS,
        CurrencyType.TOKEN => PopupType.TOKENS,
        CurrencyType.AEON => PopupType.AEONS,
        CurrencyType.CANDY => PopupType.CANDIES,
        _ => throw new NotImplementedException($"Currency type not available in currency warning popup {currency}"),
    };

    /// <summary>For whoever lacks gems. Null until the shop opens.</summary>
    public RedirectInfo? wayToGems => sim.tutorial.IsShopTabUnlocked() ? new("UI_GO_TO_SHOP", () => ui.Get<ShopScreen>().OpenVault(isShortOfGems: true)) : null;

    /// <param name="extra">Fills the explanation's placeholder.</param>
    public void Warn(PopupType type, string extra = "", RedirectInfo? redirect = null)
    {
        var (key, sprite) = type switch
        {
            PopupType.MYTHSTONES => ("UI_WARNING_MYTHSTONES", Cart(CurrencyType.MYTHSTONE)),
            PopupType.SCRAPS => ("UI_WARNING_SCRAPS", Cart(CurrencyType.SCRAP)),
            PopupType.TOKENS => ("UI_WARNING_TOKENS", Cart(CurrencyType.TOKEN)),
            PopupType.AEONS => ("UI_WARNING_AEON", Cart(CurrencyType.AEON)),
            PopupType.GEMS => ("UI_WARNING_GEMS", Cart(CurrencyType.GEM)),
            PopupType.CANDIES => ("UI_WARNING_CANDIES", Cart(CurrencyType.CANDY)),
            PopupType.EVOLVE => ("UI_WARNING_EVOLVE", "armor/steel"),
            _ => ("UI_NOSLOTS", "potion/potiongreen"),
        };
        var isSlot = key == "UI_NOSLOTS";
        // A shelf that hasn't opened yet isn't full.
        var isClosed = type == PopupType.NO_MYTHICAL_ARTIFACT_SLOTS && sim.artifactsManager.NumArtifactSlotsMythical == 0;
        panel.Show(LM.Get(isClosed ? "UI_LOCKED" : isSlot ? "UI_NOSLOTS_HEADER" : key),
            LM.Get(type == PopupType.NO_MYTHICAL_ARTIFACT_SLOTS ? "UI_NOSLOTSMYTHICAL_BODY" : isSlot ? "UI_NOSLOTS_BODY" : key + "_DESC", extra),
            sprite, !isSlot && type != PopupType.EVOLVE,
            type == PopupType.NO_ARTIFACT_SLOTS ? GameMath.GetDoubleString(sim.artifactsManager.GetSlotCost()) : "");
        panel.buttonOk.label = LM.Get(redirect?.buttonMessageKey ?? "UI_CLOSE");
        panel.buttonOk.look = redirect == null ? "blue" : "green";
        panel.buttonClose.active = redirect != null;
        panel.buttonOk.onClick = () =>
        {
            if (redirect == null) Close();
            else
            {
                redirect.callback();
                ui.AddUiSound("uiMenuBack");
            }
        };
        ui.AddUiSound("uiDefaultFailClick");
        ui.Push(UiState.CURRENCY_WARNING);
    }

    static string Cart(CurrencyType type) => UiData.currencySprites[(int)type];

    protected override string closeSound => "uiMenuBack";

    public override Menu Enter(UiState state, UiState old) => Over(panel);
}
