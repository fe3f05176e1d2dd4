// Ids of table rows and files. Their values come from the data; the code names only those that it needs.
#pragma once

using EConfigTblID = int;    // a configuration table in "data/config.json"
using ERecordId = int;       // a persistent value
using EConstantID = int;     // a number or list that tunes the game
using EStringId = int;       // a text in the player's language
using EViewId = int;         // a layout file with its view class
using EView = int;           // a panel inside one view
using EAudioId = int;        // a sound or tune
using EOnlineParamId = int;  // a value of the remote configuration
using EGameEconomyId = int;  // a price or a yield
using EShopItemId = int;     // something that can be bought or levelled up
