/*
 * Keeps the list of diamond products for the platform build in use and hands purchases over to the
 * publisher's platform. A first table maps each charge type to the path of its product table;
 * setting the charge type then loads that second table. Init must therefore come before
 * setChargeType, because a type that was set too early finds no path, and setting the same type
 * again does nothing. A purchase looks its product up in the loaded list, and the platform's
 * callback only makes the client ask the server for news.
 */
#include "Logic/Managers/Shop/IAPManager.h"

#include "Core/Profile/Settings.h"
#include "Engine/Base/Log.h"
#include "Foundation/IO/File/TabFile/RowFields.h"
#include "Foundation/Values.h"
#include "Logic/Managers/Notifications/TickRequestServer.h"
#include "Logic/Shortcuts.h"
#include "platform/Publisher/Vensolix.h"

#include <algorithm>

namespace qelvo {

void IAPManager::loadPlatformCharge() {
    constexpr const char* path = "common/settings/charge/charge_type_list.txt";

    TabFile table;
    if (!check(table.open(path), LogPlace("IAPManager")))
        return;

    // A row needs both a type and a path to be kept. The log names the empty column first and then
    // the file, and reading goes on with the next row.
    table.forEach([this](const TabRow& row) {
        const std::string type = row.getString("charge_type", "");
        const std::string productTable = row.getString("charge_path", "");
        if (type.empty())
            engine::log("id is empty!");
        if (productTable.empty())
            engine::log("charge_path is empty!");

        if (type.empty() || productTable.empty())
            engine::log("read %s error!", path);
        else
            chargeTypes[type] = {productTable};
    });
}

void IAPManager::setChargeType(const std::string& type) {
    // An empty or unchanged type keeps the loaded products, so repeated calls don't read the table
    // again.
    if (type.empty() || type == chargeType)
        return;

    chargeType = type;
    loadChargeTabFile();
}

void IAPManager::loadChargeTabFile() {
    static const auto fields = RowFields<IAPProduct>()
                                   .col("icon", &IAPProduct::icon)
                                   .col("product_id", &IAPProduct::productId)
                                   .col("product_name", &IAPProduct::productName)
                                   .col("price", &IAPProduct::price)
                                   .col("display_price", &IAPProduct::displayPrice)
                                   .col("diamond", &IAPProduct::diamonds)
                                   .col("desc", &IAPProduct::desc);

    // Cleared first, so an unknown type or a table that can't be opened leaves no products rather
    // than those of the previous type.
    products.clear();
    const auto* platform = find_in(chargeTypes, chargeType);
    if (TabFile table; platform && table.open(platform->productTable.c_str()))
        read_rows(table, fields, [this](IAPProduct& product) { products.push_back(std::move(product)); });
}

// The index counts from 0 in the current product list and holds only until another charge type
// reloads it.
bool IAPManager::findProduct(const std::string& productId, int& index) const {
    const auto found = std::find_if(products.begin(), products.end(),
        [&productId](const IAPProduct& product) { return product.productId == productId; });
    if (found != products.end())
        index = static_cast<int>(found - products.begin());
    return found != products.end();
}

void IAPManager::buy(const std::string& productId, const std::function<void(bool)>& /*onDone*/) {
    if (!client().getSettings()->isChargOpening())
        return toast("CHARGE_NOT_OPEN");
    int index = 0;
    // An unknown id ends the purchase without a message, before the platform is involved.
    if (!findProduct(productId, index))
        return;

    Vensolix& platform = Vensolix::getSingleton();
    // Set before the charge starts, so that the handler is in place when the platform calls back.
    platform.chargeCallBack([] { client().tickRequestServer.sentRequset(); });

    const IAPProduct& product = products[static_cast<size_t>(index)];
    platform.charge(product.productId.c_str(), product.productName.c_str(), 1, product.price);
}

} // namespace qelvo
